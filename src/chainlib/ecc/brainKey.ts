/** Returns a brain key with single spaces between its words. Keeps letter case and non-ASCII spaces. */
export function brainKey(text: string): string {
  if (typeof text !== 'string') throw new Error('string required for brainKey')
  return text.trim().replace(/[\t\n\v\f\r ]+/g, ' ')
}
