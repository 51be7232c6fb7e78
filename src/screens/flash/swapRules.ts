import { type AmountRule, atLeast, withinBalance } from '@domain/money/amountRules'
import { cutDecimals } from '@domain/money/decimal'
import Big from 'big.js'
import type { FlashPeriod, SwapPayOption } from './swapPeriods'
import { text } from './text'

/**
 * Returns the amount that a swap pays out, for the screen, the limit and the memo. It is computed in doubles, because the
 * service may check exactly this number: 100 at a rate of 0.29 gives 28.99999.
 */
export function swapAmount(amount: string, rate: string | number, precision: number): string {
  const scale = 10 ** precision
  return cutDecimals(Math.floor(Number(amount) * Number(rate) * scale) / scale, precision)
}

/** The checks of a swap after "above 0". `precision`: of the swap asset. */
export function swapRules(period: FlashPeriod, option: SwapPayOption, precision: number): readonly AmountRule[] {
  const { leftLimit, minLimit, maxLimit } = period
  return [
    ({ amount }) =>
      amount && new Big(swapAmount(amount.toFixed(), option.swapRate, precision)).gt(leftLimit)
        ? text('webapp.account.flash.no_enough_balance2')
        : undefined,
    withinBalance(text('webapp.account.flash.no_enough_balance1')),
    ({ amount }) => (amount?.mod(100).eq(0) ? undefined : text('webapp.account.flash.tip9')),
    atLeast(minLimit, text('webapp.account.flash.tips2')),
    ({ amount }) =>
      maxLimit !== null && amount?.gt(maxLimit)
        ? `${text('webapp.account.flash.tips3')}${new Big(maxLimit).toFixed()}`
        : undefined,
  ]
}
