import type { ChainAsset, GlobalProperties } from '@chainlib/chain/objects'

/** For tests: a chain on which a transfer costs 20,000 units. */
export function globalsWithFees(scale = 10_000): GlobalProperties {
  const parameters = [[0, { fee: 20_000, price_per_kbyte: 1_024 }]]
  return { id: '2.0.0', parameters: { current_fees: { parameters, scale } } } as unknown as GlobalProperties
}

/** For tests: an asset of which `ownAmount` units pay as much as `coreAmount` units of the core asset. */
export function assetWithRate(id: string, ownAmount: number, coreAmount: number): ChainAsset {
  const core_exchange_rate = {
    base: { asset_id: '1.3.0', amount: coreAmount },
    quote: { asset_id: id, amount: ownAmount },
  }
  return { id, dynamic_asset_data_id: id.replace('1.3', '2.3'), options: { core_exchange_rate } } as ChainAsset
}
