import { BaseStore } from '../BaseStore'
import { altObj } from '../dispatcher'
import { asMarkup } from './asMarkup'
import type { TextTable } from './keys'
import { type Locale, locales } from './locales'
import { textReader } from './textReader'
import { chinese } from './texts/zh'

function speak(currentLocale: Locale, table: TextTable) {
  return { currentLocale, text: textReader(table, String), markup: textReader(table, asMarkup) }
}

/** Called when the texts of a language are there. */
export const languageLoaded = altObj.action<{ code: Locale; table: TextTable }>()

class LanguageStore extends BaseStore<ReturnType<typeof speak>> {
  constructor() {
    super(speak('zh', chinese))
    this.follow(languageLoaded, ({ code, table }) => {
      this.setState(speak(code, table))
      if (typeof document !== 'undefined') document.documentElement.lang = locales[code].pageTag
    })
  }
}

/** The language that the app speaks: Chinese until another one has been loaded. */
export const IntlStore = new LanguageStore()
