import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { SettleOrderObject } from '@chainlib/chain/objects'
import { type Asset, type Precisions, readAsset } from '../Asset'
import type { FeedPrice } from '../FeedPrice'
import type { Price } from '../Price'
import { type BookOrder, requireMarketBase } from './BookOrder'

/** 100 % in the chain's percent unit. */
const CHAIN_100_PERCENT = 10_000

/** A request to exchange a market-issued asset for its backing asset at the feed price. */
export class SettleOrder implements BookOrder {
  readonly id: string
  readonly owner: string
  readonly settlement_date: Date
  readonly offset_percent: number
  readonly for_sale: Asset
  readonly inverted: boolean
  readonly feed_price: Price

  constructor(
    order: SettleOrderObject,
    assets: Precisions,
    market_base: string,
    feed: FeedPrice,
    options: { readonly force_settlement_offset_percent: number },
  ) {
    if (!feed || !options) throw new Error('SettleOrder needs feed_price and bitasset_options inputs')
    requireMarketBase(market_base)
    this.id = order.id
    this.owner = order.owner
    this.settlement_date = timeStringToDate(order.settlement_date)
    this.offset_percent = options.force_settlement_offset_percent
    this.for_sale = readAsset(order.balance, assets)
    this.inverted = this.for_sale.asset_id === market_base
    this.feed_price = feed
  }

  isBefore(other: SettleOrder): boolean {
    return this.settlement_date < other.settlement_date
  }

  isBid(): boolean {
    return !this.inverted
  }

  isCall(): boolean {
    return false
  }

  getPrice(): number {
    return this.feed_price.toReal()
  }

  sellPrice(): Price {
    return this.inverted ? this.feed_price.invert() : this.feed_price
  }

  amountForSale(): Asset {
    return this.for_sale
  }

  amountToReceive(): Asset {
    const worth = this.for_sale.times(this.feed_price, this.isBid())
    const kept = BigInt(CHAIN_100_PERCENT - this.offset_percent)
    return worth.clone((BigInt(worth.amount) * kept) / BigInt(CHAIN_100_PERCENT))
  }

  equals(other: BookOrder): boolean {
    return (
      other instanceof SettleOrder &&
      this.for_sale.equals(other.for_sale) &&
      this.feed_price.equals(other.feed_price) &&
      this.settlement_date.getTime() === other.settlement_date.getTime()
    )
  }
}
