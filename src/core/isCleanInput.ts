/** Whether the services accept the text: no markup, and no white space except single spaces between words. */
export function isCleanInput(value: string | number): boolean {
  return !/[<>]|[^\S ]|^ | $| {2}/.test(String(value))
}
