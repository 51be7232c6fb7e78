/**
 * Returns a typed, pasted or linked memo without the invisible characters that change the order of its letters on the screen: the payee
 * gets what the user has read.
 */
export function memoIn(text: string): string {
  return text.replace(/\p{Bidi_Control}/gu, '')
}
