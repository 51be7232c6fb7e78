import type { Text } from '../../language.ts'
import type { Holdings, PastMovement } from '../products/Wallet.ts'
import { paidIn, paidOut, purchase, redemption } from './texts.ts'

export interface FundProduct {
  readonly id: number
  /** "01": no fixed term; "02": a month; "03": three months. */
  readonly settleType: '01' | '02' | '03'
  /** The share of the amount that is earned in `days`. */
  readonly earnValue: number
  readonly days: number
  /** In ZTK. */
  readonly minShare: number
  /** "Y": orders can be redeemed before the end of their term. */
  readonly sellFlag: 'Y' | 'N'
}

const daily: FundProduct = { id: 1, settleType: '01', earnValue: 0.0008, days: 1, minShare: 100, sellFlag: 'N' }
const monthly: FundProduct = { id: 2, settleType: '02', earnValue: 0.032, days: 30, minShare: 1_000, sellFlag: 'N' }
const quarterly: FundProduct = { id: 3, settleType: '03', earnValue: 0.115, days: 90, minShare: 1_000, sellFlag: 'Y' }
export const products: readonly FundProduct[] = [daily, monthly, quarterly]

/** What a fund account holds: the free asset, then the locked ones. */
export const fundAssets: readonly string[] = ['ZORB.ZTK', 'ZORB.ZTK1', 'ZORB.ZTK2']

export const holdings: Holdings = {
  'harbor-7': { 'ZORB.ZTK': 12_480.5, 'ZORB.ZTK1': 13_200, 'ZORB.ZTK2': 1_000.25 },
  'pebble-3': { 'ZORB.ZTK2': 20_000 },
}

interface PastOrder {
  readonly daysAgo: number
  readonly product: FundProduct
  readonly amount: number
  readonly symbol: string
}

/** The orders of harbor-7 from before the start, oldest first. */
export const pastOrders: readonly PastOrder[] = [
  { daysAgo: 71, product: monthly, amount: 3_000, symbol: 'ZORB.ZTK' },
  { daysAgo: 44, product: monthly, amount: 10_000, symbol: 'ZORB.ZTK1' },
  { daysAgo: 35, product: quarterly, amount: 2_000, symbol: 'ZORB.ZTK' },
  { daysAgo: 26, product: monthly, amount: 5_000, symbol: 'ZORB.ZTK' },
  { daysAgo: 16, product: daily, amount: 1_000, symbol: 'ZORB.ZTK' },
]

export const pastMovements: readonly PastMovement<Text>[] = [
  [1_500, 'ZORB.ZTK', paidIn],
  [-800, 'ZORB.ZTK', purchase],
  [3_200, 'ZORB.ZTK1', paidIn],
  [-2_000, 'ZORB.ZTK', paidOut],
  [5_160, 'ZORB.ZTK', redemption],
  [1_000.25, 'ZORB.ZTK2', paidIn],
  [-5_000, 'ZORB.ZTK', purchase],
]
