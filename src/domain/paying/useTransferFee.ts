import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { defaultFeeAsset } from '@core/config'
import { queryClient } from '@core/queryClient'
import { useAsset, useChainObject } from '@domain/live/useChainObject'
import { fromChainAmount } from '@domain/money/decimal'
import { chooseFeeAsset } from '@domain/transactions/chooseFeeAsset'
import { transferFeeAsset } from '@domain/transactions/sendTransfer'
import { useQuery } from '@tanstack/react-query'
import { estimateTransferFee } from './estimateTransferFee'

export interface TransferFee {
  /** Fee of a payment without a memo, in whole units. Empty while it is not known. */
  readonly fee: string
  /** Id of the asset that `fee` counts in. */
  readonly feeAsset: string
  /** Id of the asset that the fee is paid in. */
  readonly paidIn: string
}

/** Estimates the fee of a transfer. `wanted`: id of another asset to count it in. */
export function useTransferFee(payer: Answer<ChainAccount>, wanted?: string): TransferFee {
  const globals = useChainObject('2.0.0')
  const usualAsset = useAsset(defaultFeeAsset[0])
  const usual = usualAsset ? transferFeeAsset(usualAsset) : defaultFeeAsset[0]
  const { data: paidIn = usual } = useQuery(
    {
      queryKey: ['transferFeeAsset', usual, payer?.id, payer?.balances],
      queryFn: () => (payer ? chooseFeeAsset(payer, 'transfer', usual) : usual),
    },
    queryClient,
  )
  const asset = useAsset(wanted ?? paidIn)
  const units = estimateTransferFee(asset, globals)
  return {
    fee: units === undefined || !asset ? '' : fromChainAmount(units, asset.precision),
    feeAsset: asset?.id ?? paidIn,
    paidIn,
  }
}
