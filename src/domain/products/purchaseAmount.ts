import { readAmount } from '@domain/money/readAmount'
import Big from 'big.js'

/** Returns the typed amount as a plain number if products can be bought for it: a multiple of 100 above 0. */
export function purchaseAmount(typed: string): string | undefined {
  const amount = new Big(readAmount(typed) ?? 0)
  return amount.gt(0) && amount.mod(100).eq(0) ? amount.toFixed() : undefined
}
