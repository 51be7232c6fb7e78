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
/** Small prices have more decimals, so that this many digits stay. */
const LEAST_DIGITS = 5

/** Returns the whole units of the base for one of the quote. Undefined if the quote amount is 0. */
export function priceOfAmounts(base: Side, quote: Side, leastDecimals = LEAST_DECIMALS): string | undefined {
  if (toBigInt(quote.amount) === 0n) return undefined
  const price = new Big(wholeUnits(base)).div(wholeUnits(quote))
  const usual = Math.min(MOST_DECIMALS, base.precision + quote.precision)
  const most = price.eq(0) ? usual : Math.max(usual, LEAST_DIGITS - 1 - price.e)
  return numberText(price.toFixed(), Math.min(leastDecimals, usual), most)
}

function wholeUnits({ amount, precision }: Side): string {
  return fromChainAmount(toBigInt(amount), precision)
}
