import type { Locale } from './locales'

export type Texts = Readonly<Record<string, string>>

/** The texts of one subject. Chinese is part of the code that uses them; other languages are loaded when needed. */
export interface TextTable<Chinese extends Texts = Texts> {
  readonly chinese: Chinese
  readonly load: (code: Locale) => Promise<Texts>
}

/** `others`: the files of the other languages by their path, "./en/trade.ts". */
export function textTable<Chinese extends Texts>(
  chinese: Chinese,
  others: Readonly<Record<string, () => Promise<Texts>>>,
): TextTable<Chinese> {
  const files = new Map(Object.entries(others).map(([path, load]) => [path.split('/')[1], load]))
  return { chinese, load: async code => (await files.get(code)?.()) ?? chinese }
}
