/** Parts are separated by dots, begin with a letter and have letters, digits and single dashes. */
export function isName(text: string): boolean {
  return (
    text.length >= 3 && text.length <= 63 && text.split('.').every(part => /^[a-z][a-z0-9]*(-[a-z0-9]+)*$/.test(part))
  )
}

/** Whether the name has the basic fee instead of the premium one. */
export function isCheapName(name: string): boolean {
  return /[0-9-]/.test(name) || !/[aeiouy]/.test(name)
}
