interface Language {
  /** What the platform calls the language: for dates, fonts and speech. */
  readonly tag: string
  /** What the host page calls it. Others may read these tags, so they stay as they are. */
  readonly pageTag: string
}

export const locales = {
  zh: { tag: 'zh-CN', pageTag: 'zh-CN' },
  en: { tag: 'en-US', pageTag: 'en-US' },
  hant: { tag: 'zh-HK', pageTag: 'hant-zn' },
  ko: { tag: 'ko-KR', pageTag: 'ko-KR' },
  jp: { tag: 'ja-JP', pageTag: 'jp' },
  id: { tag: 'id-ID', pageTag: 'id' },
  vn: { tag: 'vi-VN', pageTag: 'vn' },
} as const satisfies Record<string, Language>

export type Locale = keyof typeof locales

/** For codes from storage and services: any other is none. */
export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(locales, code)
}
