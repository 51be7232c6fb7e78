/** The languages of the app, in the order in which they are offered. */
export type Locale = 'zh' | 'en' | 'hant' | 'ko' | 'jp' | 'id' | 'vn'
