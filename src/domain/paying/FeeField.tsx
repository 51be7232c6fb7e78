import { useText } from '@core/i18n/useText'
import { formatCommaAmount } from '@domain/money/amountText'
import { Field } from '@ui/fields/Field'
import { useAssetChoice } from './useAssetChoice'
import type { TransferForm } from './useTransferForm'

interface FeeFieldProps {
  form: Pick<TransferForm, 'fee' | 'feeAsset' | 'feeAssets' | 'setFeeAsset' | 'memo'>
}

/** The fee of a payment, and the asset to count it in. */
export function FeeField({ form: { fee, feeAsset, feeAssets, setFeeAsset, memo } }: FeeFieldProps) {
  const text = useText()
  const label = text('transfer_chargefee')
  const choice = useAssetChoice({ label, asset: feeAsset, assets: feeAssets, onAsset: setFeeAsset })
  return <Field label={label} value={formatCommaAmount(fee)} after={choice} hint={memo && text('transfer.memo_fee')} />
}
