import type { CallOrderObject } from '@chainlib/chain/objects'
import type { Asset, Precisions } from '../Asset'
import type { FeedPrice } from '../FeedPrice'
import { type Price, readPrice } from '../Price'
import type { BookOrder } from './BookOrder'

/** A margin position, which sells its collateral when the feed falls too low. */
export class CallOrder implements BookOrder {
  readonly id: string
  readonly borrower: string
  readonly inverted: boolean
  readonly is_prediction_market: boolean
  readonly call_price: Price
  readonly feed_price: FeedPrice
  readonly collateral: Asset
  readonly debt: Asset

  constructor(
    order: CallOrderObject,
    assets: Precisions,
    market_base: string,
    feed: FeedPrice,
    is_prediction_market = false,
  ) {
    if (!order || !assets || !market_base || !feed) throw new Error('CallOrder missing inputs')
    const price = readPrice(order.call_price, assets)
    this.id = order.id
    this.borrower = order.borrower
    this.inverted = market_base === price.base.asset_id
    this.is_prediction_market = is_prediction_market
    this.call_price = this.inverted ? price.invert() : price
    this.feed_price = feed
    this.collateral = price.base.clone(order.collateral)
    this.debt = price.quote.clone(order.debt)
    if (feed.base.asset_id !== this.call_price.base.asset_id) {
      throw new Error('Feed price assets and call price assets must be the same')
    }
  }

  isBid(): boolean {
    return !this.inverted
  }

  isCall(): boolean {
    return true
  }

  isMarginCalled(): boolean {
    if (this.is_prediction_market) return false
    return this.isBid() ? this.call_price.lt(this.feed_price) : this.call_price.gt(this.feed_price)
  }

  /** Returns the price at which the position is offered once it is called; without `squeeze` the one at which it is called. */
  getPrice(squeeze = true): number {
    return (squeeze ? this.feed_price.getSqueezePrice() : this.call_price).toReal()
  }

  sellPrice(squeeze = true): Price {
    if (!squeeze) return this.call_price
    const price = this.feed_price.getSqueezePrice()
    return this.isBid() ? price : price.invert()
  }

  /** Returns the collateral that buys the whole debt. */
  amountForSale(): Asset {
    return this.debt.times(this.feed_price.getSqueezePrice(), this.isBid())
  }

  amountToReceive(): Asset {
    return this.debt
  }

  equals(other: BookOrder): boolean {
    return (
      other instanceof CallOrder &&
      this.call_price.equals(other.call_price) &&
      this.feed_price.equals(other.feed_price) &&
      this.debt.equals(other.debt) &&
      this.collateral.equals(other.collateral)
    )
  }
}
