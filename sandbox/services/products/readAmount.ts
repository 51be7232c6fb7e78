import Big from 'big.js'
import { Refusal } from '../Refusal.ts'
import { noAmount } from './texts.ts'

/** Reads an amount above 0 in whole units: a number or a plain decimal text. */
export function readAmount(value: unknown): Big {
  const text = typeof value === 'number' ? new Big(value).toFixed() : String(value)
  if (!/^\d*\.?\d+$/.test(text) || new Big(text).eq(0)) throw new Refusal(noAmount)
  return new Big(text)
}
