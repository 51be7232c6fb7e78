import { serviceTime } from '../serviceTime.ts'
import type { Fund, FundOrder } from './Fund.ts'

/** Returns an order as the app reads it. */
export function orderRow(order: FundOrder, fund: Fund) {
  const { id, product, symbol, amount, start, end } = order
  return {
    buyId: id,
    fundId: product.id,
    settleType: product.settleType,
    sellFlag: product.sellFlag,
    fundUnit: amount.toNumber(),
    sumEarn: fund.earnedBy(order).toNumber(),
    earnValue: product.earnValue,
    startDate: serviceTime(start),
    endDate: end === undefined ? null : serviceTime(end),
    orderNo: orderNumber(order),
    assetName: symbol,
  }
}

/** Returns the day of the purchase and its id: "ZF20260302040311". */
export function orderNumber({ id, start }: FundOrder): string {
  return `ZF${serviceTime(start).slice(0, 10).replaceAll('-', '')}${String(id).padStart(6, '0')}`
}
