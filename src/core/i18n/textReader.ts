import type { TextKey, TextTable, Values } from './keys'

const PLACEHOLDER = /\{([^{}]+)\}|%\(([^()]+)\)s/g

/** Looks texts up in one language. `show` is how their values appear. */
export function textReader(table: TextTable, show: (value: string | number) => string) {
  return <Key extends TextKey>(key: Key, ...values: Values<Key>): string => {
    const given = new Map<string, string | number>(values.flatMap(record => Object.entries(record)))
    return table[key].replace(PLACEHOLDER, (whole, braced?: string, percent?: string) => {
      const value = given.get(braced ?? percent ?? '')
      return value === undefined ? whole : show(value)
    })
  }
}
