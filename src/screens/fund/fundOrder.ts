import { apiConfig } from '@core/config'
import { amount, listOf, textual } from '@core/schema'
import { coinAmount } from '@domain/money/amountText'
import { plainSum } from '@domain/money/plainNumber'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { serviceDay, shownTime } from '@domain/services/serviceTime'
import * as v from 'valibot'
import { settleType } from './settleType'
import { type Label, text } from './text'

const fundOrder = v.object({
  buyId: textual,
  settleType: v.nullish(textual, ''),
  /** "Y": can be redeemed before its end. */
  sellFlag: v.nullish(textual, ''),
  fundUnit: amount,
  /** Earnings so far. */
  sumEarn: amount,
  /** The return of one period as a share of the amount. */
  earnValue: amount,
  startDate: shownTime,
  endDate: shownTime,
  orderNo: v.nullish(textual, ''),
  assetName: v.nullish(textual, ''),
})
export type FundOrder = Readonly<v.InferOutput<typeof fundOrder>>

const fundPledge = v.object({
  ...v.omit(fundOrder, ['buyId']).entries,
  /** Sent back exactly as received. */
  pledgeId: v.nullish(v.union([v.number(), v.string()]), ''),
  pledgeStatus: v.nullish(textual, ''),
  /** Spelled as the service does. */
  repaymnetStatus: v.nullish(textual, ''),
})
export type FundPledge = Readonly<v.InferOutput<typeof fundPledge>>

export const currentOrders: Endpoint<readonly FundOrder[]> = { path: apiConfig.FUND_ORDER, data: listOf(fundOrder) }
export const pastOrders: Endpoint<readonly FundOrder[]> = { path: apiConfig.FUND_BUY_HISTORY, data: listOf(fundOrder) }
export const fundPledges: Endpoint<readonly FundPledge[]> = { path: apiConfig.fundpledge, data: listOf(fundPledge) }

/** Returns what an order is worth: the amount invested and its earnings. */
export function worthOf({ fundUnit, sumEarn }: Pick<FundOrder, 'fundUnit' | 'sumEarn'>): string | null {
  return plainSum(fundUnit, sumEarn)
}

/** Names an order in a question: "1,012.8 ZTK, type A, bought Dec 8, 2026". */
export function orderName(order: Omit<FundOrder, 'buyId'>): string {
  return text('webapp.home.newComer.miningOrder.named', {
    amount: coinAmount(worthOf(order), order.assetName),
    // A capital begins a label, not a word within a sentence.
    product: text(settleType(order.settleType).name).replace(/^\p{Lu}(?=\p{Ll})/u, letter => letter.toLowerCase()),
    // The date stays on one line.
    date: serviceDay(order.startDate).replaceAll(' ', '\u00a0'),
  })
}

/** The button of an order on the pledge page. Without `isOpen` it is disabled. */
interface PledgeState {
  readonly label: Label
  readonly isOpen?: true
}

/** Returns the button of an order on the list of those that can be pledged. */
export function pledgeState({ pledgeStatus }: FundPledge): PledgeState {
  if (!pledgeStatus) return { label: 'webapp.account.canPledge', isOpen: true }
  if (pledgeStatus === '01') return { label: 'webapp.account.auditing' }
  return { label: pledgeStatus === '04' ? 'webapp.account.canReturn' : 'webapp.account.pledged' }
}

/** Returns the button of an order on the list of pledges. */
export function returnState({ repaymnetStatus }: FundPledge): PledgeState {
  if (!repaymnetStatus) return { label: 'webapp.account.canReturn', isOpen: true }
  return { label: repaymnetStatus === '01' ? 'webapp.account.auditing' : 'webapp.account.returned' }
}
