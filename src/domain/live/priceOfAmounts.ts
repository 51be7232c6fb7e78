import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { numberText } from '@core/i18n/format'
import { fromChainAmount } from '@domain/money/decimal'
import Big from 'big.js'

interface Side {
  /** In smallest units. */
  readonly amount: ChainAmount
  readonly precision: number
}

const LEAST_DECIMALS = 2
const MOST_DECIMALS = 8

/** Returns the whole units of the base for one of the quote. Undefined if the quote amount is 0. */
export function priceOfAmounts(base: Side, quote: Side): string | undefined {
  if (toBigInt(quote.amount) === 0n) return undefined
  const price = new Big(wholeUnits(base)).div(wholeUnits(quote))
  const most = Math.min(MOST_DECIMALS, base.precision + quote.precision)
  return numberText(price.toFixed(), Math.min(LEAST_DECIMALS, most), most)
}

function wholeUnits({ amount, precision }: Side): string {
  return fromChainAmount(toBigInt(amount), precision)
}
