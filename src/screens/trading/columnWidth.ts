/** Signs that are narrower or wider than a digit, by their width in digits. */
const widths: readonly (readonly [signs: RegExp, width: number])[] = [
  [/[.,]/, 0.5],
  [/[\u3000-\uffff]/, 1.8],
  [/\D/, 1.2],
]

/** Returns the width of the longest text, for a column that must not size itself: it would lay out every row at each change. */
export function columnWidth(texts: readonly string[]): string {
  const longest = texts.reduce((longest, text) => (text.length > longest.length ? text : longest), '')
  const width = [...longest].reduce((sum, sign) => sum + (widths.find(([signs]) => signs.test(sign))?.[1] ?? 1), 0)
  return `${width.toFixed(1)}ch`
}
