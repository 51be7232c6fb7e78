import { BaseStore } from '../BaseStore'
import { dispatcher } from '../dispatcher'
import { asMarkup } from './asMarkup'
import { locales } from './locales'
import { chineseText, type LoadedTexts } from './tablesInUse'
import { textReader } from './textReader'

function stateOf(loaded: LoadedTexts) {
  const find = (key: string) => loaded.texts.get(key) ?? chineseText(key)
  return {
    currentLocale: loaded.code,
    loaded,
    text: textReader(find, String),
    markup: textReader(find, asMarkup),
  }
}

/** Called when the texts of a language have arrived. */
export const textsLoaded = dispatcher.action<LoadedTexts>()

class LanguageStore extends BaseStore<ReturnType<typeof stateOf>> {
  constructor() {
    super(stateOf({ code: 'zh', texts: new Map(), tables: 0 }))
    this.follow(textsLoaded, loaded => {
      this.setState(stateOf(loaded))
      if (typeof document !== 'undefined') document.documentElement.lang = locales[loaded.code].pageTag
    })
  }
}

/** The current language and its texts. Chinese until another language has been loaded. */
export const IntlStore = new LanguageStore()
