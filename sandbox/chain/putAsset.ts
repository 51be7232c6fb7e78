import type { ChainAsset, NodeAmount, PriceFeed } from '@chainlib/chain/objects'
import type { Objects } from './Objects.ts'
import type { BitassetRecord } from './records.ts'

interface NewAsset extends Pick<ChainAsset, 'id' | 'symbol' | 'precision' | 'issuer' | 'options'> {
  readonly supply?: NodeAmount
  readonly pool?: NodeAmount
  readonly pegged?: Pick<BitassetRecord, 'options' | 'is_prediction_market'> & {
    /** Published prices, newest first. */
    readonly feeds: readonly (readonly [publisher: string, entry: readonly [time: string, feed: PriceFeed]])[]
  }
}

/** Adds an asset and the objects that hold its changing data. */
export function putAsset(objects: Objects, asset: NewAsset): void {
  const { id, symbol, precision, issuer, options, supply = 0, pool = 0, pegged } = asset
  const number = id.slice('1.3.'.length)
  objects.put('1.3', {
    id,
    symbol,
    precision,
    issuer,
    options,
    dynamic_asset_data_id: `2.3.${number}`,
    ...(pegged && { bitasset_data_id: `2.4.${number}` }),
  })
  objects.put('2.3', {
    id: `2.3.${number}`,
    current_supply: supply,
    confidential_supply: 0,
    accumulated_fees: 0,
    fee_pool: pool,
  })
  if (!pegged) return
  const noPrice = { base: { amount: 0, asset_id: '1.3.0' }, quote: { amount: 0, asset_id: '1.3.0' } }
  const [newest] = pegged.feeds
  objects.put('2.4', {
    id: `2.4.${number}`,
    feeds: pegged.feeds,
    current_feed: newest?.[1][1] ?? {
      settlement_price: noPrice,
      maintenance_collateral_ratio: 1_750,
      maximum_short_squeeze_ratio: 1_100,
      core_exchange_rate: noPrice,
    },
    current_feed_publication_time: newest?.[1][0] ?? '1970-01-01T00:00:00',
    options: pegged.options,
    force_settled_volume: 0,
    is_prediction_market: pegged.is_prediction_market,
    settlement_price: noPrice,
    settlement_fund: 0,
  })
}
