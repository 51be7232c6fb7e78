import type { chinese } from './texts/zh'

/** The placeholders of a text: it writes them "{name}" or "%(name)s". */
type Names<Text extends string> =
  | (Text extends `${string}{${infer Name}}${infer Rest}` ? Name | Names<Rest> : never)
  | (Text extends `${string}%(${infer Name})s${infer Rest}` ? Name | Names<Rest> : never)

export type TextKey = keyof typeof chinese

export type Values<Key extends TextKey> = [Names<(typeof chinese)[Key]>] extends [never]
  ? []
  : [values: Readonly<Record<Names<(typeof chinese)[Key]>, string | number>>]

/** Keys that need no values: for titles and labels that stand in tables. */
export type PlainKey = { [Key in TextKey]: Values<Key> extends [] ? Key : never }[TextKey]

/** Every text of one language. */
export type TextTable = Readonly<Record<TextKey, string>>
