/** Signs that are narrower or wider than a digit, by their width in digits. */
const widths: readonly (readonly [signs: RegExp, width: number])[] = [
  [/[.,]/, 0.5],
  [/[\u3000-\uffff]/, 1.8],
  [/\D/, 1.1],
]

/** Returns the width of the longest text, for a column that must not size itself: it would lay out every row at each change. */
export function columnWidth(texts: readonly string[]): string {
  return `${Math.max(0, ...texts.map(widthOf)).toFixed(1)}ch`
}

function widthOf(text: string): number {
  return [...text].reduce((sum, sign) => sum + (widths.find(([signs]) => signs.test(sign))?.[1] ?? 1), 0)
}
