import { useAsset } from '@domain/live/useChainObject'
import type { Asset } from '@domain/money/Asset'
import { shortAssetName } from '@domain/money/assetName'
import { fromChainAmount } from '@domain/money/decimal'
import { OrderField } from './OrderField'
import { useText } from './text'

/** The fee of an order. Empty until it is known. */
export function FeeField({ fee }: { fee: Asset | undefined }) {
  const text = useText()
  const asset = useAsset(fee?.asset_id)
  return (
    <OrderField
      label={text('transaction_chargefee', { symbol: asset ? shortAssetName(asset) : '' })}
      value={fee ? fromChainAmount(fee.amount, fee.precision) : ''}
    />
  )
}
