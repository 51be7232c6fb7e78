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

const MIN_DECIMALS = 2
const MAX_DECIMALS = 8
/** Significant digits that a price keeps: small prices get more decimals. */
const MIN_DIGITS = 5

/** Returns the whole units of the base for one of the quote. Undefined if the quote amount is 0. */
export function priceOfAmounts(base: Side, quote: Side, minDecimals = MIN_DECIMALS): string | undefined {
  if (toBigInt(quote.amount) === 0n) return undefined
  const price = new Big(wholeUnits(base)).div(wholeUnits(quote))
  const usual = Math.min(MAX_DECIMALS, base.precision + quote.precision)
  const maximum = price.eq(0) ? usual : Math.max(usual, MIN_DIGITS - 1 - price.e)
  return numberText(price.toFixed(), Math.min(minDecimals, usual), maximum)
}

function wholeUnits({ amount, precision }: Side): string {
  return fromChainAmount(toBigInt(amount), precision)
}
