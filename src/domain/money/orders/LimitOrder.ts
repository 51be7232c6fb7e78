import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { LimitOrderObject } from '@chainlib/chain/objects'
import type { Asset, Precisions } from '../Asset'
import { type Price, readPrice } from '../Price'
import { type BookOrder, requireMarketBase } from './BookOrder'

/** An open order on the chain. */
export class LimitOrder implements BookOrder {
  readonly id: string
  readonly seller: string
  readonly expiration: Date | undefined
  readonly market_base: string
  readonly sell_price: Price
  readonly for_sale: Asset

  constructor(order: LimitOrderObject, assets: Precisions, market_base: string) {
    requireMarketBase(market_base)
    this.id = order.id
    this.seller = order.seller
    this.expiration = order.expiration ? timeStringToDate(order.expiration) : undefined
    this.market_base = market_base
    this.sell_price = readPrice(order.sell_price, assets)
    this.for_sale = this.sell_price.base.clone(order.for_sale)
  }

  /** Whether the node still reports the order as it is here. */
  isCurrent({ for_sale, sell_price: { base, quote } }: LimitOrderObject): boolean {
    return (
      Number(for_sale) === this.for_sale.amount &&
      Number(base.amount) === this.sell_price.base.amount &&
      Number(quote.amount) === this.sell_price.quote.amount
    )
  }

  isBid(): boolean {
    return this.sell_price.base.asset_id !== this.market_base
  }

  isCall(): boolean {
    return false
  }

  getPrice(): number {
    return this.sell_price.toReal(!this.isBid())
  }

  sellPrice(): Price {
    return this.sell_price
  }

  amountForSale(): Asset {
    return this.for_sale
  }

  amountToReceive(isBid = this.isBid()): Asset {
    return this.for_sale.times(this.sell_price, isBid)
  }

  equals(other: BookOrder): boolean {
    return (
      other instanceof LimitOrder && this.sell_price.equals(other.sell_price) && this.for_sale.equals(other.for_sale)
    )
  }
}
