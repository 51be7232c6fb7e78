import type { ChainAsset } from '@chainlib/chain/objects'
import { UserError } from '@core/UserError'
import { getAssetName } from '@domain/money/assetName'
import { trimmedAmount } from '@domain/money/formatNumber'
import { text } from './text'

/** Throws for an amount in smallest units that is larger than the asset's supply can ever be. */
export function requireExisting(amount: bigint | number, asset: ChainAsset): void {
  const { max_supply } = asset.options
  if (amount <= BigInt(max_supply)) return
  const maximum = `${trimmedAmount(max_supply, asset)} ${getAssetName(asset)}`
  throw new UserError(text('transaction.too_much', { maximum }))
}
