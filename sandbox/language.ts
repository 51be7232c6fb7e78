import type { ServiceRequest } from './peers.ts'

/** The app's own codes. */
export type Language = 'zh' | 'en' | 'hant' | 'jp' | 'ko' | 'id' | 'vn'

/** A text that the app shows to its users. */
export type Text = Readonly<Record<Language, string>>

const languages = new Map<string, Language>([
  ['zh', 'zh'],
  ['en', 'en'],
  ['ko', 'ko'],
  ['ja', 'jp'],
  ['id', 'id'],
  ['in', 'id'],
  ['vi', 'vn'],
])

/** The browser's preferred language among those of the app, English if there is none. */
export function languageOf({ headers }: Pick<ServiceRequest, 'headers'>): Language {
  const preferences = (headers['accept-language'] ?? '')
    .split(',')
    .map(preference => {
      const [tag = '', ...parameters] = preference.toLowerCase().split(';')
      const quality = parameters.find(parameter => parameter.trim().startsWith('q='))
      return { tag: tag.trim(), quality: quality ? Number(quality.trim().slice(2)) : 1 }
    })
    .filter(({ quality }) => quality > 0)
    .sort((one, other) => other.quality - one.quality)
  for (const { tag } of preferences) {
    if (/^zh-(hant|tw|hk|mo)\b/.test(tag)) return 'hant'
    const language = languages.get(tag.replace(/-.*/, ''))
    if (language) return language
  }
  return 'en'
}
