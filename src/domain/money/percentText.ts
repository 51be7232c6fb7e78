import Big from 'big.js'

/** Returns a rate as an exact percentage: 0.002 is "0.2%". null, a rate that could not be read, is "--". */
export function percentText(rate: string | number | null): string {
  if (rate === null) return '--'
  return `${new Big(rate).times(100).toFixed()}%`
}
