/** The services take no markup, and no white space but single blanks between words. */
export function isCleanInput(value: string | number): boolean {
  return !/[<>]|[^\S ]|^ | $| {2}/.test(String(value))
}
