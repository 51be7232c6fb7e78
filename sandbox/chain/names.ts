/** Parts between dots begin with a letter and hold letters, digits and single dashes. */
export function isName(text: string): boolean {
  return (
    text.length >= 3 && text.length <= 63 && text.split('.').every(part => /^[a-z][a-z0-9]*(-[a-z0-9]+)*$/.test(part))
  )
}

/** Names that nobody would pay more for. */
export function isCheapName(name: string): boolean {
  return /[0-9-]/.test(name) || !/[aeiouy]/.test(name)
}
