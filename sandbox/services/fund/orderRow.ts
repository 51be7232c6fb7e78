import { serviceTime } from '../serviceTime.ts'
import type { Fund, FundOrder } from './Fund.ts'

/** An order as the services report it. */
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

/** "ZF20260302040311": the day of the purchase, then its id. */
export function orderNumber({ id, start }: FundOrder): string {
  return `ZF${serviceTime(start).slice(0, 10).replaceAll('-', '')}${String(id).padStart(6, '0')}`
}
