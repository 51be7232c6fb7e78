import type { ChainAsset } from '@chainlib/chain/objects'
import { CHAIN_ASSET_ID } from '@core/config'
import type { Holdings } from '@domain/accounts/holdingsOf'
import { isValidPrice } from '@domain/money/convert'
import { sortID } from '@domain/money/formatNumber'

interface TransferAssets {
  /** Ids of the assets that the payer can send. */
  readonly assets: readonly string[]
  /** Ids of the assets that can pay the fee. */
  readonly feeAssets: readonly string[]
}

/** Lists the assets to choose from. `known`: those that are loaded, which tell whether they can pay fees. */
export function listTransferAssets(payer: Holdings | undefined, known: readonly ChainAsset[]): TransferAssets {
  if (!payer) return { assets: [], feeAssets: [CHAIN_ASSET_ID] }
  const assets = payer.balances
    .filter(({ amount }) => amount > 0n)
    .map(({ asset }) => asset)
    .sort((a, b) => sortID(a, b))
  const withoutRate = new Set(
    known
      .filter(({ id, options }) => id !== CHAIN_ASSET_ID && !isValidPrice(options.core_exchange_rate))
      .map(({ id }) => id),
  )
  return { assets, feeAssets: assets.filter(id => !withoutRate.has(id)) }
}
