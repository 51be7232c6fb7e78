import type { AssetAmount } from '@chainlib/chain/objects'
import { CHAIN_ASSET_ID } from '@core/config'
import type { Asset } from '../Asset'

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
    this.fee = fee ?? { amount: 0, asset_id: CHAIN_ASSET_ID }
  }

  /** Returns the fields of a `limit_order_create` operation. */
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
