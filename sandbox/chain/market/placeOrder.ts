import { actAs } from '../actAs.ts'
import { chainTime, msOfTime } from '../amounts.ts'
import type { Chain } from '../Chain.ts'
import type { Units } from '../seed.ts'
import { amountOf, seedAccount } from '../seedAmounts.ts'

export interface NewOrder {
  readonly as: string
  readonly sells: Units
  readonly wants: Units
  /** Time until the order expires. Default: an hour. */
  readonly seconds?: number
}

/** Broadcasts a limit order of a seed account. */
export function placeOrder(chain: Chain, { as, sells, wants, seconds = 3_600 }: NewOrder): void {
  const now = msOfTime(chain.objects.need('2.1', '2.1.0').time)
  actAs(chain, as, 'limit_order_create', {
    seller: seedAccount(as),
    amount_to_sell: amountOf(sells),
    min_to_receive: amountOf(wants),
    expiration: chainTime(now + seconds * 1_000),
    fill_or_kill: false,
  })
}
