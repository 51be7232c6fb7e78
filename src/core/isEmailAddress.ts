/** Whether the whole text is one address: one "@" with something before it, a domain with a dot, no white space. */
export function isEmailAddress(text: string): boolean {
  return /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(text)
}
