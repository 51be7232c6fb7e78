export const NumberUtils = {
  /** Returns "12340" for "12.34" with precision 3. Throws if the number has more decimals than that. */
  toImpliedDecimal(number: number | string | bigint, precision: number): string {
    if (typeof number === 'number' && !(number <= Number.MAX_SAFE_INTEGER)) throw new Error('overflow')
    if (number === undefined || number === null) {
      throw new Error(`number should be an actual number or string: ${typeof number}`)
    }
    const text = String(number).trim()
    const [, whole, fraction = ''] = /^([0-9]*)\.?([0-9]*)$/.exec(text) ?? []
    if (whole === undefined) throw new Error(`Invalid decimal number ${text}`)
    if (fraction.length > precision) {
      throw new Error(`Too many decimal digits in ${text} to create an implied decimal of ${precision}`)
    }
    return whole.replace(/^0+/, '') + fraction.padEnd(precision, '0')
  },
}
