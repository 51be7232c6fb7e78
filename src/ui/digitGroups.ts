/** Stands in no text that is shown. */
const GAP = '\u0000'

/**
 * Splits a text where the groups of its numbers begin, three digits each, counted from the decimal point to the left:
 * "12480.35 ZTK" is "12" and "480.35 ZTK".
 */
export function digitGroups(text: string): readonly string[] {
  return text
    .replace(/(\d+)((?:\.\d+)*)/g, (_, whole: string, rest: string) => whole.replace(/\B(?=(\d{3})+$)/g, GAP) + rest)
    .split(GAP)
}
