import type { TextValues } from './textReader'
import type { common } from './texts/common'
import type { Texts, TextTable } from './textTable'

/** The placeholders of a text: it writes them "{name}" or "%(name)s". */
type Names<Text> =
  | (Text extends `${string}{${infer Name}}${infer Rest}` ? Name | Names<Rest> : never)
  | (Text extends `${string}%(${infer Name})s${infer Rest}` ? Name | Names<Rest> : never)

type Values<Text> = [Names<Text>] extends [never] ? [] : [values: Readonly<Record<Names<Text>, string | number>>]

/** The Chinese texts of the common table and of these. */
export type TextsOf<Tables extends readonly TextTable[]> = Tables extends readonly [
  TextTable<infer First>,
  ...infer Rest extends readonly TextTable[],
]
  ? First & TextsOf<Rest>
  : (typeof common)['chinese']

/**
 * Reads a text by its key, and puts its values in.
 * For a wrong key the compiler infers all keys. It then takes any values, so that it reports the key.
 */
export type ReadText<Chinese extends Texts> = <Key extends keyof Chinese & string>(
  key: Key,
  ...values: keyof Chinese extends Key ? readonly TextValues[] : Values<Chinese[Key]>
) => string

/** Keys of texts without placeholders, from the common table and `Tables`. The type of titles and labels in lists. */
export type PlainKey<Tables extends readonly TextTable[] = []> = PlainKeyOf<TextsOf<Tables>>
type PlainKeyOf<Chinese> = { [Key in keyof Chinese]: Values<Chinese[Key]> extends [] ? Key : never }[keyof Chinese]
