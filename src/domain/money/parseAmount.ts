import Big from 'big.js'

/**
 * Returns the amount that the user has typed as a plain decimal: "1,234.50" is "1234.5", ".5" is "0.5". Cuts digits beyond the
 * precision: a payment must never exceed what was typed. Returns undefined for everything else: "12abc", "0x10", "", and "1,5"
 * or "0,050", which have a decimal comma.
 */
export function parseAmount(text: string, precision?: number): string | undefined {
  const typed = text.trim()
  if (!/^(\d+|[1-9]\d{0,2}(,\d{3})+)?(\.\d*)?$/.test(typed) || !/\d/.test(typed)) return undefined
  const amount = new Big(typed.replaceAll(',', ''))
  return (precision === undefined ? amount : amount.round(precision, Big.roundDown)).toFixed()
}
