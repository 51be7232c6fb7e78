/*
 * Records which fund orders are pledged and takes each pledge from applied through pledged and
 * returning to returned. A request starts each of the two reviews, and a timer on the clock
 * completes it. Pledges are not removed, so a returned one stays listed while its order can be
 * pledged again under a new id.
 */
import type { Surroundings } from '../../peers.ts'
import { Refusal } from '../Refusal.ts'
import type { Fund, FundOrder } from './Fund.ts'
import { orderNumber } from './orderRow.ts'

/** The duration of a review. */
const review = 60_000

export interface Pledge {
  readonly id: number
  readonly order: FundOrder
  state: 'applied' | 'pledged' | 'returning' | 'returned'
}

/** Orders that accounts have pledged to the service. */
export class Pledges {
  readonly #clock: Surroundings['clock']
  readonly #fund: Fund
  /** Newest first. */
  #pledges: readonly Pledge[] = []

  constructor(clock: Surroundings['clock'], fund: Fund) {
    this.#clock = clock
    this.#fund = fund
  }

  /** Returns the order's pledge, undefined if it can be pledged. */
  of(order: FundOrder): Pledge | undefined {
    // Orders are compared as objects, which works because the fund keeps one object for each order
    // and changes it in place. A copy would count as not pledged.
    const newest = this.#pledges.find(pledge => pledge.order === order)
    return newest?.state === 'returned' ? undefined : newest
  }

  /** Returns the pledges that have passed their review, newest first. */
  acceptedOf(account: string): readonly Pledge[] {
    return this.#pledges.filter(({ order, state }) => order.account === account && state !== 'applied')
  }

  pledge(account: string, orderNo: string): void {
    const order = this.#fund.ordersOf(account, false).find(order => orderNumber(order) === orderNo)
    if (!order || this.of(order)) throw new Refusal(`${account} has no order ${orderNo} that can be pledged`)
    const pledge: Pledge = { id: 7_011 + this.#pledges.length, order, state: 'applied' }
    this.#pledges = [pledge, ...this.#pledges]
    this.#clock.after(review, () => {
      pledge.state = 'pledged'
    })
  }

  takeBack(account: string, id: string): void {
    const pledge = this.acceptedOf(account).find(pledge => String(pledge.id) === id)
    // A second request during the review finds the state returning and is refused, so no second
    // timer starts.
    if (pledge?.state !== 'pledged') throw new Refusal(`${account} has no pledge ${id} that can be returned`)
    pledge.state = 'returning'
    this.#clock.after(review, () => {
      pledge.state = 'returned'
    })
  }
}
