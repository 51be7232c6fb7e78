/*
 * Keeps the wallet of the fund accounts and the orders bought from it. A purchase takes its amount
 * out of the wallet and opens an order; closing the order, by redemption or by a timer at the end
 * of its term, pays back the amount with its earnings. An order is one object that changes in
 * place from running to over and stays in the list. Earnings are not stored but worked out from
 * the clock when asked for.
 */
import Big from 'big.js'
import type { Text } from '../../language.ts'
import type { Surroundings } from '../../peers.ts'
import { isCustomer } from '../products/isCustomer.ts'
import { belowMinimum, notMultiple } from '../products/texts.ts'
import { Wallet } from '../products/Wallet.ts'
import { Refusal } from '../Refusal.ts'
import { type FundProduct, fundAssets, holdings, pastMovements, pastOrders, products } from './seed.ts'
import { cannotRedeem, paidIn, purchase, redemption } from './texts.ts'

const day = 86_400_000
/** Minimum purchase with a locked asset. */
const lockedMinimum = 10_000

export interface FundOrder {
  readonly id: number
  readonly account: string
  readonly product: FundProduct
  readonly symbol: string
  readonly amount: Big
  /** Milliseconds since 1970. */
  readonly start: number
  /** An order without a fixed term has an end once it is redeemed. */
  end: number | undefined
  isOver: boolean
}

/** The fund accounts and their orders. */
export class Fund {
  readonly wallet: Wallet<Text>
  readonly #clock: Surroundings['clock']
  /** Newest first. */
  #orders: readonly FundOrder[] = []

  constructor(clock: Surroundings['clock']) {
    this.#clock = clock
    this.wallet = new Wallet(clock, holdings, pastMovements)
    for (const { daysAgo, product, amount, symbol } of pastOrders) {
      // Opening these orders takes nothing from the wallet. The monthly ones of 71 and 44 days ago
      // start as over and are not paid back again, while the one of 26 days ago gets a timer for 4
      // days from now.
      const start = clock.now() - daysAgo * day
      this.#open({ account: 'harbor-7', product, symbol, amount: new Big(amount), start })
    }
  }

  /** Returns the amount in running orders. */
  frozen(account: string, symbol: string): Big {
    const orders = this.ordersOf(account, false).filter(order => order.symbol === symbol)
    return orders.reduce((sum, { amount }) => sum.plus(amount), new Big(0))
  }

  ordersOf(account: string, isOver: boolean): readonly FundOrder[] {
    return this.#orders.filter(order => order.account === account && order.isOver === isOver)
  }

  /** Returns what an order has earned. Earnings are added once a day. */
  earnedBy({ product, amount, start, end }: FundOrder): Big {
    const now = this.#clock.now()
    // A running order counts up to now, a closed one up to its end, and part of a day counts for
    // nothing. 10,000 at 0.032 for 30 days have earned 32 after 3 days.
    const days = Math.floor((Math.min(end ?? now, now) - start) / day)
    // Dividing last leaves a single inexact step: 0.115 / 90, for one, has no finite decimal form.
    return amount.times(product.earnValue).times(days).div(product.days).round(5, Big.roundDown)
  }

  deposit(account: string, symbol: string, amount: Big): void {
    // Checked before the asset, so an account without a fund account gets this reason even if the
    // asset is wrong too.
    if (!isCustomer(account)) throw new Error(`${account} has no fund account`)
    if (!fundAssets.includes(symbol)) throw new Error(`the fund takes no ${symbol}`)
    this.wallet.move(account, symbol, amount, paidIn)
  }

  buy(account: string, fundId: unknown, symbol: string, amount: Big): void {
    // The id is compared without conversion: the number 1 finds a product, the text "1" does not.
    const product = products.find(({ id }) => id === fundId)
    const isFree = symbol === fundAssets[0]
    if (!product || !fundAssets.includes(symbol) || (product.settleType === '01' && !isFree))
      throw new Refusal(`product ${fundId} cannot be bought with ${symbol}`)
    const minimum = isFree ? product.minShare : lockedMinimum
    if (amount.lt(minimum)) throw new Refusal(belowMinimum(`${minimum} ZTK`))
    if (!amount.mod(100).eq(0)) throw new Refusal(notMultiple)
    // Has to come before the order is opened: if the balance is too small, the wallet refuses and
    // no order exists.
    this.wallet.move(account, symbol, amount.neg(), purchase)
    this.#open({ account, product, symbol, amount, start: this.#clock.now() })
  }

  redeem(account: string, buyId: string): void {
    const order = this.ordersOf(account, false).find(({ id }) => String(id) === buyId)
    // The order without a fixed term can be redeemed although its sellFlag is N. A monthly order
    // has to wait for its end, and one that is already over is not found at all.
    if (!order || (order.product.settleType !== '01' && order.product.sellFlag !== 'Y')) throw new Refusal(cannotRedeem)
    this.#close(order)
  }

  /** Adds an order. If it has a fixed term, it is paid back at the end. */
  #open(purchase: Pick<FundOrder, 'account' | 'product' | 'symbol' | 'amount' | 'start'>): void {
    const { product, start } = purchase
    const now = this.#clock.now()
    const end = product.settleType === '01' ? undefined : start + product.days * day
    const isOver = end !== undefined && end <= now
    // Orders are not removed from the list, so its length gives each one a new id.
    const order: FundOrder = { ...purchase, id: 40_311 + this.#orders.length, end, isOver }
    this.#orders = [order, ...this.#orders]
    if (end !== undefined && !isOver) this.#clock.after(end - now, () => this.#close(order))
  }

  #close(order: FundOrder): void {
    // An order redeemed before its term ends still has a timer waiting. Without this check the
    // timer would pay it back a second time.
    if (order.isOver) return
    order.end = this.#clock.now()
    order.isOver = true
    this.wallet.move(order.account, order.symbol, order.amount.plus(this.earnedBy(order)), redemption)
  }
}
