import Big from 'big.js'

/** Returns a rate as an exact percentage: 0.002 is "0.2%". null, a rate that could not be read, is "--". */
export function percentText(rate: string | number | null): string {
  if (rate === null) return '--'
  return `${new Big(rate).times(100).toFixed()}%`
}

/** Returns the gateway's fee: a percentage if the type is 1, else an amount without its unit. */
export function gateFeeText(type: string | number | null, fee: string | number): string {
  return Number(type) === 1 ? percentText(fee) : new Big(fee).toFixed()
}
