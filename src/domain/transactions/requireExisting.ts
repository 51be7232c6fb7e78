import type { ChainAsset } from '@chainlib/chain/objects'
import { UserError } from '@core/UserError'
import { getAssetName } from '@domain/money/assetName'
import { format_asset } from '@domain/money/formatNumber'
import { text } from './text'

/** Throws for an amount in smallest units that is larger than the asset's supply can ever be. */
export function requireExisting(amount: bigint | number, asset: ChainAsset): void {
  const { max_supply } = asset.options
  if (amount <= BigInt(max_supply)) return
  const maximum = `${format_asset(max_supply, asset, true, false)} ${getAssetName(asset)}`
  throw new UserError(text('transaction.too_much', { maximum }))
}
