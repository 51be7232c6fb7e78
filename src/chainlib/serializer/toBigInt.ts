/** Converts an amount of the node, which is a whole number or decimal text. Throws for anything else. */
export function toBigInt(amount: number | string | bigint): bigint {
  if (typeof amount === 'bigint') return amount
  // `JSON.parse` has rounded larger numbers.
  if (typeof amount === 'number' && Number.isSafeInteger(amount)) return BigInt(amount)
  if (typeof amount === 'string' && /^-?\d+$/.test(amount)) return BigInt(amount)
  throw new Error(`whole amount required: ${amount}`)
}
