const PLACEHOLDER = /\{([^{}]+)\}|%\(([^()]+)\)s/g

export type TextValues = Readonly<Record<string, string | number>>

/** Returns a function that replaces the placeholders of a text with values. `show` formats each value. */
export function textReader(find: (key: string) => string, show: (value: string | number) => string) {
  return (key: string, ...values: readonly TextValues[]): string => {
    const given = new Map(values.flatMap(record => Object.entries(record)))
    return find(key).replace(PLACEHOLDER, (whole, braced?: string, percent?: string) => {
      const value = given.get(braced ?? percent ?? '')
      return value === undefined ? whole : show(value)
    })
  }
}
