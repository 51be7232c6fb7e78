import { useAsset } from '@domain/live/useChainObject'
import { getAssetName } from '@domain/money/assetName'
import type { ShownFee } from '@domain/transactions/useFee'
import { OrderField } from './OrderField'
import { useText } from './text'

/** The fee of an order. Empty until it is known. */
export function FeeField({ fee, feeAsset }: ShownFee) {
  const text = useText()
  const asset = useAsset(feeAsset)
  return <OrderField label={text('transaction_chargefee', { symbol: asset ? getAssetName(asset) : '' })} value={fee} />
}
