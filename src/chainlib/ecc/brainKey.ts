/** The words of a brain key with single spaces between them. Letter case and other kinds of space inside stay. */
export function brainKey(text: string): string {
  if (typeof text !== 'string') throw new Error('string required for brainKey')
  return text.trim().replace(/[\t\n\v\f\r ]+/g, ' ')
}
