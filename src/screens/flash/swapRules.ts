import { productAssets } from '@core/config'
import { type AmountRule, amountError, atLeast, atMost, inStepsOf, withinBalance } from '@domain/money/amountRules'
import { cutDecimals } from '@domain/money/decimal'
import Big from 'big.js'
import type { FlashPeriod, SwapPayOption } from './swapPeriods'
import { text } from './text'

/** Returns a period if swaps are possible in it, else null. */
export function openPeriod(period: FlashPeriod | null): FlashPeriod | null {
  return period?.status === '00' ? null : period
}

/** Returns the option whose rate stands for a past period: payment in ZTK, else the first. */
export function mainOption({ assetSwapsPayList }: FlashPeriod): SwapPayOption | undefined {
  return assetSwapsPayList.find(({ payAsset }) => payAsset === productAssets.ZTK.symbol) ?? assetSwapsPayList[0]
}

/**
 * Returns the amount that a swap pays out, for the screen, the limit and the memo. It is computed in doubles, because the
 * service may check exactly this number: 100 at a rate of 0.29 gives 28.99999.
 */
export function swapAmount(amount: string, rate: string | number, precision: number): string {
  const scale = 10 ** precision
  return cutDecimals(Math.floor(Number(amount) * Number(rate) * scale) / scale, precision)
}

/** Returns the checks of a swap's amount that follow "above 0". `precision` is that of the swap asset. */
export function swapRules(period: FlashPeriod, option: SwapPayOption, precision: number): readonly AmountRule[] {
  const { leftLimit, minLimit, maxLimit } = period
  return [
    ({ amount }) =>
      amount && new Big(swapAmount(amount.toFixed(), option.swapRate, precision)).gt(leftLimit)
        ? text('webapp.account.flash.no_enough_balance2')
        : undefined,
    withinBalance(text('webapp.account.flash.no_enough_balance1')),
    inStepsOf(100, text('webapp.account.flash.tip9')),
    atLeast(minLimit, minimum => text('webapp.account.flash.tips2', { minimum })),
    atMost(maxLimit, maximum => text('webapp.account.flash.tips3', { maximum })),
  ]
}

/** A swap that the user has been asked to confirm. */
export interface Swap {
  readonly period: FlashPeriod
  readonly option: SwapPayOption
  readonly amount: string
  /** Precision of the swap asset. */
  readonly precision: number
}

/** Returns why a swap cannot be paid as it was confirmed. `current`: the open period now. */
export function changeOfSwap(swap: Swap, current: FlashPeriod | null): string | undefined {
  const { period, option, amount, precision } = swap
  if (current?.id !== period.id) return text('webapp.account.flash.periodOver')
  const same = current.assetSwapsPayList.find(({ id }) => id === option.id)
  const payout = swapAmount(amount, option.swapRate, precision)
  // The payment's memo names the payout.
  if (!same || swapAmount(amount, same.swapRate, precision) !== payout) return text('webapp.account.flash.rateChanged')
  return amountError(amount, { rules: swapRules(current, same, precision) })
}
