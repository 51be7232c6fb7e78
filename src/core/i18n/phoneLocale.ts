import { isLocale, type Locale, locales } from './locales'

const languageOf = (tag: string) => tag.toLowerCase().replace(/-.*/, '').replace(/^in$/, 'id')

/** Returns the first of the phone's languages that the app speaks, undefined if there is none. */
export function phoneLocale(): Locale | undefined {
  const codes = Object.keys(locales).filter(isLocale)
  for (const tag of navigator.languages) {
    if (/^zh-(hant|tw|hk|mo)\b/i.test(tag)) return 'hant'
    const code = codes.find(code => languageOf(locales[code].tag) === languageOf(tag))
    if (code) return code
  }
  return undefined
}
