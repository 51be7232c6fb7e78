import type { Texts, TextTable } from './textTable'

/** Returns the keys of a long text in order: those in the table that consist of `beginning` and a number from 1. */
export function numberedKeys<Chinese extends Texts>(
  { chinese }: TextTable<Chinese>,
  beginning: string,
): readonly (keyof Chinese & string)[] {
  const isKey = (key: string): key is keyof Chinese & string => key in chinese
  return Object.keys(chinese)
    .map((_, index) => `${beginning}${index + 1}`)
    .filter(isKey)
}
