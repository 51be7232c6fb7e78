import { apiConfig } from '@core/config'
import { amount, listOf, textual } from '@core/schema'
import { plainNumber, plainSum } from '@domain/money/plainNumber'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { serviceDay } from '@domain/services/serviceTime'
import * as v from 'valibot'
import { text } from '../text'
import { earningsName } from './earningsName'

const dividendOrder = v.object({
  orderId: textual,
  /** The quarter that it runs in, as "第一季度" in every language. */
  productAlias: v.nullish(textual, ''),
  /** Earnings type of the yield. With "01", `seasonYields` is a percentage. */
  seasonDescribe: v.nullish(textual, ''),
  /** Yield. Not known before the end of the quarter, as `marginal`. */
  seasonYields: v.nullish(textual, ''),
  marginalDescribe: v.nullish(textual, ''),
  /** What the order has earned. */
  marginal: amount,
  begMarketDate: v.nullish(textual, ''),
  endMarketDate: v.nullish(textual, ''),
  investValue: amount,
})
export type DividendOrder = v.InferOutput<typeof dividendOrder>

export const runningOrders: Endpoint<readonly DividendOrder[]> = {
  path: apiConfig.zdvListNow,
  data: listOf(dividendOrder),
}
export const settledOrders: Endpoint<readonly DividendOrder[]> = {
  path: apiConfig.zdvListHistory,
  data: listOf(dividendOrder),
}

interface Cell {
  readonly label: string
  readonly value: string
  readonly isAmount?: boolean
}

/** The texts of an order's card. */
export interface OrderCells {
  /** The main figure, an amount. */
  readonly lead: Cell
  readonly entries: readonly Cell[]
  readonly state: string
}

export function runningCells(order: DividendOrder): OrderCells {
  const { orderId, seasonDescribe, marginalDescribe, investValue } = order
  return {
    lead: { label: text('webapp.zdvDividend.investedAmount'), value: plainNumber(investValue) },
    entries: [
      { label: text('webapp.home.newComer.miningOrder.productName'), value: quarterName(order) },
      { label: text('webapp.zdvDividend.incomeRate'), value: earningsName(seasonDescribe) },
      { label: text('webapp.zdvDividend.netIncome'), value: earningsName(marginalDescribe) },
      { label: text('webapp.zdvDividend.time'), value: termOf(order) },
      { label: text('webapp.zdvDividend.orderNum'), value: orderId },
    ],
    state: text('webapp.zdvDividend.redemptionOnTime'),
  }
}

export function settledCells(order: DividendOrder): OrderCells {
  const { orderId, seasonDescribe, seasonYields, marginal, investValue } = order
  const unit = seasonYields && seasonDescribe === '01' ? '%' : ''
  return {
    lead: { label: text('webapp.zdvDividend.netIncome'), value: plainNumber(plainSum(investValue, marginal)) },
    entries: [
      { label: text('webapp.home.newComer.miningOrder.productName'), value: quarterName(order) },
      { label: text('webapp.zdvDividend.investedAmount'), value: plainNumber(investValue), isAmount: true },
      { label: text('webapp.zdvDividend.incomeRate'), value: `${plainNumber(seasonYields)}${unit}` },
      { label: text('webapp.zdvDividend.time'), value: termOf(order) },
      { label: text('webapp.zdvDividend.orderNum'), value: orderId },
    ],
    state: text('zorbFunds.redeemed'),
  }
}

function quarterName({ productAlias }: DividendOrder): string {
  const names: Readonly<Record<string, string>> = {
    第一季度: text('webapp.zdvDividend.name_1'),
    第二季度: text('webapp.zdvDividend.name_2'),
    第三季度: text('webapp.zdvDividend.name_3'),
    第四季度: text('webapp.zdvDividend.name_4'),
  }
  return names[productAlias] ?? ''
}

function termOf({ begMarketDate, endMarketDate }: DividendOrder): string {
  return [begMarketDate, endMarketDate].map(serviceDay).join(' – ')
}
