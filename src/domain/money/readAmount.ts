/**
 * Returns an amount that the user has typed as a plain decimal: "1,234.5" is "1234.5", ".5" is "0.5". Returns undefined for
 * everything else: "12abc", "", and "1,5" or "0,050", which have a decimal comma.
 */
export function readAmount(text: string): string | undefined {
  const typed = text.trim()
  if (!/^(\d+|[1-9]\d{0,2}(,\d{3})+)?(\.\d*)?$/.test(typed) || !/\d/.test(typed)) return undefined
  const plain = typed.replaceAll(',', '')
  return plain.startsWith('.') ? `0${plain}` : plain
}
