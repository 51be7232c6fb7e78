/** An amount as the node sends it: whole number or decimal text. Anything else is an error. */
export function toBigInt(amount: number | string | bigint): bigint {
  if (typeof amount === 'bigint') return amount
  // A larger number has lost digits on its way here.
  if (typeof amount === 'number' && Number.isSafeInteger(amount)) return BigInt(amount)
  if (typeof amount === 'string' && /^-?\d+$/.test(amount)) return BigInt(amount)
  throw new Error(`whole amount required: ${amount}`)
}
