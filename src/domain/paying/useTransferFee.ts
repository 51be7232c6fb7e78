import { defaultFeeAsset } from '@core/config'
import { useAsset, useChainObject } from '@domain/live/useChainObject'
import { fromChainAmount } from '@domain/money/decimal'
import { transferFeeAsset } from '@domain/transactions/sendTransfer'
import { estimateTransferFee } from './estimateTransferFee'

export interface TransferFee {
  /** In whole units, for a payment without a memo. Empty while it is not known. */
  readonly fee: string
  /** Id of the asset that `fee` counts in. */
  readonly feeAsset: string
  /** Id of the asset that the fee is paid in. */
  readonly paidIn: string
}

/** Estimates the fee of a transfer. `wanted`: id of another asset to count it in. */
export function useTransferFee(wanted?: string): TransferFee {
  const globals = useChainObject('2.0.0')
  const usual = useAsset(defaultFeeAsset[0])
  const paidIn = usual ? transferFeeAsset(usual) : defaultFeeAsset[0]
  const asset = useAsset(wanted ?? paidIn)
  const units = estimateTransferFee(asset, globals)
  return {
    fee: units === undefined || !asset ? '' : fromChainAmount(units, asset.precision),
    feeAsset: asset?.id ?? paidIn,
    paidIn,
  }
}
