import { timeStringToDate } from '@chainlib/chain/chainClock'
import type {
  AssetAmount,
  CallOrderObject,
  FillOperation,
  HistoryEntry,
  LimitOrderObject,
  PriceRatio,
  SettleOrderObject,
} from '@chainlib/chain/objects'
import { parseObjectId } from '@chainlib/serializer/ObjectId'
import { CORE_ASSET_ID } from '@core/config'
import { type Asset, type Precisions, readAsset } from './Asset'
import { type FeedPrice, Price } from './Price'

/** 100 % in the chain's percent unit. */
const CHAIN_100_PERCENT = 10_000

/**
 * What stands in an order book. Whoever sells the market's quote asset is an ask, and every price counts the other asset
 * for one unit of it, on both sides of the book.
 */
export interface BookOrder {
  readonly id: string
  isBid(): boolean
  isCall(): boolean
  getPrice(): number
  sellPrice(): Price
  amountForSale(): Asset
  amountToReceive(): Asset
  equals(other: BookOrder): boolean
}

function readPrice({ base, quote }: PriceRatio, assets: Precisions): Price {
  return new Price({ base: readAsset(base, assets), quote: readAsset(quote, assets) })
}

function requireMarketBase(market_base: string): void {
  if (!market_base) throw new Error('LimitOrder requires a market_base id')
}

interface NewOrder {
  for_sale: Asset
  to_receive: Asset
  seller?: string
  expiration?: Date
  fill_or_kill?: boolean
  fee?: AssetAmount
}

/** An order that the user is about to place. */
export class LimitOrderCreate {
  readonly amount_for_sale: Asset
  readonly min_to_receive: Asset
  readonly expiration: Date
  readonly fill_or_kill: boolean
  readonly seller: string
  readonly fee: AssetAmount

  constructor({ for_sale, to_receive, seller = '', expiration, fill_or_kill = false, fee }: NewOrder) {
    if (!for_sale || !to_receive) throw new Error('Missing order amounts')
    if (for_sale.asset_id === to_receive.asset_id) throw new Error('Order assets cannot be the same')
    this.amount_for_sale = for_sale
    this.min_to_receive = to_receive
    this.expiration = expiration ?? inFiveYears()
    this.fill_or_kill = fill_or_kill
    this.seller = seller
    this.fee = fee ?? { amount: 0, asset_id: CORE_ASSET_ID }
  }

  /** The fields of a `limit_order_create` operation. */
  toObject() {
    return {
      seller: this.seller,
      min_to_receive: this.min_to_receive.toObject(),
      amount_to_sell: this.amount_for_sale.toObject(),
      expiration: this.expiration,
      fill_or_kill: this.fill_or_kill,
      fee: this.fee,
    }
  }
}

export function inFiveYears(): Date {
  const date = new Date()
  date.setFullYear(date.getFullYear() + 5)
  return date
}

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

  /** The price at which the position is offered once it is called. */
  getPrice(): number {
    return this.feed_price.getSqueezePrice().toReal()
  }

  sellPrice(): Price {
    const price = this.feed_price.getSqueezePrice()
    return this.isBid() ? price : price.invert()
  }

  /** As much collateral as buys the whole debt. */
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

/** A holder of a market-issued asset who has asked for its worth at the feed price. */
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

/** One fill, from a market's history or, without a time, from an account's. */
export interface Fill {
  readonly id: string
  readonly op: FillOperation
  readonly time?: string
  readonly block?: number
}

/** Undefined for an entry that is no fill. */
export function fillOfHistory({ id, op: [, op], block_num }: HistoryEntry): Fill | undefined {
  return isFill(op) ? { id, op, block: block_num } : undefined
}

/** No other operation has these fields. */
function isFill(fields: object): fields is FillOperation {
  return 'order_id' in fields && 'pays' in fields && 'receives' in fields
}

export class FillOrder {
  readonly id: string
  readonly order_id: string
  readonly isCall: boolean
  readonly isBid: boolean
  readonly time: Date | undefined
  readonly block: number | undefined
  readonly account: string | undefined
  readonly is_maker: boolean
  /** In the asset that is not the market's quote, whichever side was filled. */
  readonly pays: Asset
  /** In the market's quote asset. */
  readonly receives: Asset
  readonly fee: Asset
  readonly #price: Price

  constructor({ id, op, time, block }: Fill, assets: Precisions, market_base: string) {
    requireMarketBase(market_base)
    this.id = id
    this.order_id = op.order_id
    this.isCall = parseObjectId(op.order_id)?.type === 8
    this.isBid = op.receives.asset_id === market_base
    this.time = time ? timeStringToDate(time) : undefined
    this.block = block
    this.account = op.account ?? op.account_id
    this.is_maker = op.is_maker ?? false
    const paid = readAsset(op.pays, assets)
    const received = readAsset(op.receives, assets)
    this.pays = this.isBid ? paid : received
    this.receives = this.isBid ? received : paid
    this.fee = readAsset(op.fee, assets)
    this.#price = op.fill_price
      ? readPrice(op.fill_price, assets)
      : new Price({ base: this.pays, quote: this.receives })
  }

  get className(): 'orderHistoryCall' | 'orderHistoryBid' | 'orderHistoryAsk' {
    if (this.isCall) return 'orderHistoryCall'
    return this.isBid ? 'orderHistoryBid' : 'orderHistoryAsk'
  }

  getPrice(): number {
    return this.#price.toReal(this.#price.base.asset_id === this.receives.asset_id)
  }
}

/** Whether the book has to be built anew. */
export function didOrdersChange(next: ReadonlyMap<string, BookOrder>, former: ReadonlyMap<string, BookOrder>): boolean {
  return next.size !== former.size || [...next].some(([id, order]) => !former.get(id)?.equals(order))
}
