/** "1,234.5" → "1234.5", ".5" → "0.5". Undefined for all that is no plain decimal: "1,5", "12abc", "". */
export function readAmount(text: string): string | undefined {
  const typed = text.trim()
  if (!/^(\d+|\d{1,3}(,\d{3})+)?(\.\d*)?$/.test(typed) || !/\d/.test(typed)) return undefined
  const plain = typed.replaceAll(',', '')
  return plain.startsWith('.') ? `0${plain}` : plain
}
