import { timeStringToDate } from '@chainlib/chain/chainClock'
import { isOperation } from '@chainlib/chain/isOperation'
import type { FillOperation, HistoryEntry } from '@chainlib/chain/objects'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { parseObjectId } from '@chainlib/serializer/parseObjectId'
import { type Asset, type Precisions, readAsset } from '../Asset'
import { Price, readPrice } from '../Price'
import { requireMarketBase } from './BookOrder'

/** One fill, from a market's history or, without a time, from an account's. */
export interface Fill {
  readonly id: string
  readonly op: FillOperation
  readonly time?: string
  readonly block?: number
}

/** Returns undefined for an entry that is not a fill. */
export function fillOfHistory({ id, op, block_num }: HistoryEntry): Fill | undefined {
  return isOperation(op, 'fill_order') ? { id, op: op[1], block: block_num } : undefined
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
  /** Amount in the asset that is not the market's quote, whichever side was filled. */
  readonly pays: Asset
  /** Amount in the market's quote asset. */
  readonly receives: Asset
  readonly fee: Asset
  /** The exact ratio, with either asset as the base. */
  readonly price: Price

  constructor({ id, op, time, block }: Fill, assets: Precisions, market_base: string) {
    requireMarketBase(market_base)
    this.id = id
    this.order_id = op.order_id
    this.isCall = parseObjectId(op.order_id)?.type === ChainTypes.object_type.number('call_order')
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
    this.price = op.fill_price ? readPrice(op.fill_price, assets) : new Price({ base: this.pays, quote: this.receives })
  }

  get className(): 'orderHistoryCall' | 'orderHistoryBid' | 'orderHistoryAsk' {
    if (this.isCall) return 'orderHistoryCall'
    return this.isBid ? 'orderHistoryBid' : 'orderHistoryAsk'
  }

  getPrice(): number {
    return this.price.toReal(this.price.base.asset_id === this.receives.asset_id)
  }
}
