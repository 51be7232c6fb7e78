import type { TextTable } from './keys'
import { chinese } from './texts/zh'

interface Language {
  /** What the platform calls the language: for dates, fonts and speech. */
  readonly tag: string
  /** What the host page calls it. Others may read these tags, so they stay as they are. */
  readonly pageTag: string
  load(): Promise<TextTable>
}

/** Chinese comes with the app, the others when they are wanted. */
export const locales = {
  zh: { tag: 'zh-CN', pageTag: 'zh-CN', load: async () => chinese },
  en: { tag: 'en-US', pageTag: 'en-US', load: async () => (await import('./texts/en')).texts },
  hant: { tag: 'zh-HK', pageTag: 'hant-zn', load: async () => (await import('./texts/hant')).texts },
  ko: { tag: 'ko-KR', pageTag: 'ko-KR', load: async () => (await import('./texts/ko')).texts },
  jp: { tag: 'ja-JP', pageTag: 'jp', load: async () => (await import('./texts/jp')).texts },
  id: { tag: 'id-ID', pageTag: 'id', load: async () => (await import('./texts/id')).texts },
  vn: { tag: 'vi-VN', pageTag: 'vn', load: async () => (await import('./texts/vn')).texts },
} as const satisfies Record<string, Language>

export type Locale = keyof typeof locales

/** For codes from storage and services: any other is none. */
export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(locales, code)
}
