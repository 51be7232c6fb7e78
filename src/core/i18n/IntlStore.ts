import { BaseStore } from '../BaseStore'
import { altObj } from '../dispatcher'
import { asMarkup } from './asMarkup'
import { locales } from './locales'
import { chineseText, type LoadedTexts } from './tablesInUse'
import { textReader } from './textReader'

function speak(loaded: LoadedTexts) {
  const find = (key: string) => loaded.texts.get(key) ?? chineseText(key)
  return {
    currentLocale: loaded.code,
    loaded,
    text: textReader(find, String),
    markup: textReader(find, asMarkup),
  }
}

/** Called when the texts of a language have arrived. */
export const textsLoaded = altObj.action<LoadedTexts>()

class LanguageStore extends BaseStore<ReturnType<typeof speak>> {
  constructor() {
    super(speak({ code: 'zh', texts: new Map(), tables: 0 }))
    this.follow(textsLoaded, loaded => {
      this.setState(speak(loaded))
      if (typeof document !== 'undefined') document.documentElement.lang = locales[loaded.code].pageTag
    })
  }
}

/** The language that the app speaks: Chinese until another one has been loaded. */
export const IntlStore = new LanguageStore()
