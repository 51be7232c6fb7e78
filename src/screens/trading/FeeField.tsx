import { useAsset } from '@domain/live/useChainObject'
import type { Asset } from '@domain/money/Asset'
import { shortAssetName } from '@domain/money/assetName'
import { fromChainAmount } from '@domain/money/decimal'
import { OrderField } from './OrderField'
import { useText } from './text'

/** What an order costs. Empty until that is known. */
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
