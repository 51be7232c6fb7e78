import { BaseStore } from '../BaseStore'
import { altObj } from '../dispatcher'
import type { TextTable } from './keys'
import { type Locale, locales } from './locales'
import { textReader } from './textReader'
import { chinese } from './texts/zh'

const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}

function escaped(value: string | number): string {
  return String(value).replace(/[&<>"']/g, sign => ESCAPES[sign] ?? sign)
}

function speak(currentLocale: Locale, table: TextTable) {
  return { currentLocale, text: textReader(table, String), markup: textReader(table, escaped) }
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
