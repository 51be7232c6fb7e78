interface Language {
  /** Language tag for the platform's date and list formats. */
  readonly tag: string
  /** The `lang` attribute of the host page. Other programs may read it, so do not change these values. */
  readonly pageTag: string
  /** The services' name for the language. */
  readonly serviceTag: string
}

export const locales = {
  zh: { tag: 'zh-CN', pageTag: 'zh-CN', serviceTag: 'zh_CN' },
  en: { tag: 'en-US', pageTag: 'en-US', serviceTag: 'en_US' },
  hant: { tag: 'zh-HK', pageTag: 'hant-zn', serviceTag: 'zh_TW' },
  ko: { tag: 'ko-KR', pageTag: 'ko-KR', serviceTag: 'ko_KR' },
  jp: { tag: 'ja-JP', pageTag: 'jp', serviceTag: 'zh_JP' },
  id: { tag: 'id-ID', pageTag: 'id', serviceTag: 'zh_ID' },
  vn: { tag: 'vi-VN', pageTag: 'vn', serviceTag: 'vi_VN' },
} as const satisfies Record<string, Language>

export type Locale = keyof typeof locales

/** Whether a code from storage or a service is a language of the app. */
export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(locales, code)
}
