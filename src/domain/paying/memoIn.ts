/**
 * Returns a typed, pasted or linked memo without invisible characters, also those that change the order of its letters on the screen: the
 * payee gets what the user has read. Those that join emojis or letters stay, but ASCII characters have nothing to join.
 */
export function memoIn(text: string): string {
  return text
    .replace(/[\p{Bidi_Control}\xad\u200b\u2060\ufeff\ufff9-\ufffc]/gu, '')
    .replace(/(^|\p{ASCII})\p{DI}+(?=\p{ASCII}|$)/gu, '$1')
}
