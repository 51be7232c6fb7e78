interface Language {
  /** Language tag for the platform's date and list formats. */
  readonly tag: string
  /** The `lang` attribute of the host page. Other programs may read it, so do not change these values. */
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

/** Whether a code from storage or a service is a language of the app. */
export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(locales, code)
}
