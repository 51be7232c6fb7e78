import * as v from 'valibot'
import { storage } from '../storage'
import { isLocale, type Locale, locales } from './locales'

/** Returns the language that the user has chosen. Undefined without a choice, and after a log-out. */
export function chosenLocale(): Locale | undefined {
  const tag = storage.get('lang', v.string(), undefined)
  return Object.keys(locales)
    .filter(isLocale)
    .find(code => locales[code].serviceTag === tag)
}
