import { apiConfig } from '@core/config'
import { amount, listOf, textual } from '@core/schema'
import { plainSum } from '@domain/money/plainNumber'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import type { Label } from './text'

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
  startDate: v.nullish(textual, ''),
  endDate: v.nullish(textual, ''),
  orderNo: v.nullish(textual, ''),
  assetName: v.nullish(textual, ''),
})
export type FundOrder = Readonly<v.InferOutput<typeof fundOrder>>

const fundPledge = v.object({
  ...v.omit(fundOrder, ['buyId']).entries,
  /** Sent back as it came. */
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

/** The button of an order on the pledge page. Without `isOpen` it is disabled. */
interface PledgeState {
  readonly label: Label
  readonly isOpen?: true
}

/** On the list of orders that can be pledged. */
export function pledgeState({ pledgeStatus }: FundPledge): PledgeState {
  if (!pledgeStatus) return { label: 'webapp.account.canPledge', isOpen: true }
  if (pledgeStatus === '01') return { label: 'webapp.account.auditing' }
  return { label: pledgeStatus === '04' ? 'webapp.account.canReturn' : 'webapp.account.pledged' }
}

/** On the list of pledges. */
export function returnState({ repaymnetStatus }: FundPledge): PledgeState {
  if (!repaymnetStatus) return { label: 'webapp.account.canReturn', isOpen: true }
  return { label: repaymnetStatus === '01' ? 'webapp.account.auditing' : 'webapp.account.returned' }
}
