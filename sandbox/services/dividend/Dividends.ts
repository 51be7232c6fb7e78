import Big from 'big.js'
import type { Surroundings } from '../../peers.ts'
import { type FlashWallet, zdv } from '../flash/FlashWallet.ts'
import { belowMinimum, notMultiple } from '../products/texts.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime, utcOffset } from '../serviceTime.ts'
import { notOnSale } from './texts.ts'

interface DividendProduct {
  readonly id: number
  readonly productAlias: '01' | '02'
  readonly earningsType: '01' | '02'
  readonly buyMinAmount: number
  /** "02": on sale. */
  readonly prdStatic: '01' | '02'
}

const first: DividendProduct = { id: 1, productAlias: '01', earningsType: '01', buyMinAmount: 100, prdStatic: '02' }
const second: DividendProduct = { id: 2, productAlias: '02', earningsType: '02', buyMinAmount: 1_000, prdStatic: '02' }
const closed: DividendProduct = { id: 3, productAlias: '02', earningsType: '01', buyMinAmount: 5_000, prdStatic: '01' }
export const products = [first, second, closed]

/** The share of the amount that a quarter yields. */
const yields = 0.073
const names = ['第一季度', '第二季度', '第三季度', '第四季度']

interface DividendOrder {
  readonly id: number
  readonly account: string
  readonly product: DividendProduct
  readonly amount: Big
  /** The one in which it was placed. */
  readonly quarter: Quarter
}

interface Quarter {
  /** Counted from 0. */
  readonly number: number
  /** Milliseconds since 1970, like `end`. */
  readonly start: number
  readonly end: number
}

/** The orders of dividend products. Each is paid back at the end of its quarter. */
export class Dividends {
  readonly #clock: Surroundings['clock']
  readonly #wallet: FlashWallet
  /** Newest first. */
  #orders: readonly DividendOrder[] = []

  constructor(clock: Surroundings['clock'], wallet: FlashWallet) {
    this.#clock = clock
    this.#wallet = wallet
    const now = quarterOf(clock.now())
    const before = quarterOf(now.start - 1)
    for (const [product, amount, quarter] of [
      [first, 500, quarterOf(before.start - 1)],
      [second, 1_000, before],
      [first, 300, before],
      [second, 1_000, now],
      [first, 200, now],
    ] as const)
      this.#open('harbor-7', product, new Big(amount), quarter)
  }

  buy(account: string, productId: unknown, amount: Big): void {
    const product = products.find(({ id }) => id === productId)
    if (product?.prdStatic !== '02') throw new Refusal(notOnSale)
    if (amount.lt(product.buyMinAmount)) throw new Refusal(belowMinimum(`${product.buyMinAmount} ZDV`))
    if (!amount.mod(100).eq(0)) throw new Refusal(notMultiple)
    this.#wallet.move(account, zdv, amount.neg(), { type: '06' })
    this.#open(account, product, amount, quarterOf(this.#clock.now()))
  }

  /** Returns the amount in running orders. */
  investedBy(account: string): Big {
    return this.#ordersOf(account, false).reduce((sum, { amount }) => sum.plus(amount), new Big(0))
  }

  /** Returns orders as the app reads them. Yield and earnings are null until the end of the quarter. */
  listOf(account: string, isOver: boolean) {
    return this.#ordersOf(account, isOver).map(({ id, product, amount, quarter }) => ({
      orderId: id,
      productAlias: names[quarter.number],
      seasonDescribe: product.earningsType,
      // The app shows type "01" as a percentage.
      seasonYields: isOver ? (product.earningsType === '01' ? 100 * yields : yields) : null,
      marginalDescribe: product.earningsType,
      marginal: isOver ? amount.times(yields).toNumber() : null,
      begMarketDate: serviceTime(quarter.start),
      endMarketDate: serviceTime(quarter.end - 1),
      investValue: amount.toNumber(),
    }))
  }

  #ordersOf(account: string, isOver: boolean): readonly DividendOrder[] {
    const now = this.#clock.now()
    return this.#orders.filter(order => order.account === account && order.quarter.end <= now === isOver)
  }

  #open(account: string, product: DividendProduct, amount: Big, quarter: Quarter): void {
    this.#orders = [{ id: 900_201 + this.#orders.length, account, product, amount, quarter }, ...this.#orders]
    const left = quarter.end - this.#clock.now()
    if (left <= 0) return
    this.#clock.after(left, () => {
      this.#wallet.move(account, zdv, amount, { type: '07' })
      this.#wallet.move(account, zdv, amount.times(yields), { type: '08' })
    })
  }
}

function quarterOf(time: number): Quarter {
  const date = new Date(time + utcOffset)
  const number = Math.floor(date.getUTCMonth() / 3)
  const [start = 0, end = 0] = [0, 1].map(later => Date.UTC(date.getUTCFullYear(), 3 * (number + later)) - utcOffset)
  return { number, start, end }
}
