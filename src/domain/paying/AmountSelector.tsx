import { isAsset } from '@chainlib/chain/cache/kinds'
import { useText } from '@core/i18n/useText'
import { useAsset, useChainObjects } from '@domain/live/useChainObject'
import { getAssetName } from '@domain/money/assetName'
import { readAmount } from '@domain/money/readAmount'
import { Field } from '@ui/fields/Field'
import { Select } from '@ui/fields/Select'
import Big from 'big.js'
import type { ReactNode } from 'react'
import { isNoAmount, shownAmount } from './amountField'
import { useAmountEdits } from './useAmountEdits'

interface AmountSelectorProps {
  label: string
  placeholder?: string
  /** What there is to spend. A button in it fills the field. */
  balance?: ReactNode
  amount: string
  /** Without it the amount is read-only, as for the fee. */
  onAmount?(text: string): void
  /** Id or symbol. The field is empty until the asset is known. If there is no such asset, the user has to choose another. */
  asset: string | undefined
  hint?: ReactNode
  /** Ids of the other assets to choose from. */
  assets: readonly string[]
  onAsset(id: string): void
  /** An error that only the form can find. */
  error?: string | undefined
  /** The field clears a larger amount when the user leaves it, and calls `onInsufficient`. */
  maxAmount?: string | undefined
  onInsufficient?(): void
}

/** An amount and its asset. */
export function AmountSelector(props: AmountSelectorProps): ReactNode {
  const { label, placeholder, balance, amount, onAmount, assets, onAsset, maxAmount, onInsufficient } = props
  const text = useText()
  const asset = useAsset(props.asset)
  const others = useChainObjects(assets).filter(other => !!other && isAsset(other))
  const edits = useAmountEdits(amount, onAmount)
  const look = onAmount && 'money'
  // An empty field, so that the page does not move once the asset is known.
  if (asset === undefined) return props.asset ? <Field label={label} look={look} value="" /> : null

  const choices = !asset || others.some(({ id }) => id === asset.id) ? others : [asset, ...others]
  const error =
    (!asset && text('transfer.no_such_asset', { name: props.asset ?? '' })) ||
    (isNoAmount(amount) && text('transfer.bad_amount', { amount })) ||
    props.error
  const leave = () => {
    const typed = readAmount(amount)
    if (maxAmount === undefined || typed === undefined || new Big(typed).lte(maxAmount)) return
    onAmount?.('')
    onInsufficient?.()
  }
  return (
    <Field
      label={label}
      placeholder={placeholder}
      look={look}
      value={shownAmount(amount)}
      {...(onAmount && edits)}
      onBlur={leave}
      error={error}
      keepsLine={onAmount !== undefined}
      hint={props.hint}
      aside={
        balance && (
          <>
            <span className="words">{text('transfer_balance')}:</span> {balance}
          </>
        )
      }
      after={
        asset && choices.length === 1 ? (
          getAssetName(asset)
        ) : (
          <Select
            label={`${label} ${text('balance_assets')}`}
            options={choices.map(choice => ({ value: choice.id, label: getAssetName(choice) }))}
            value={asset?.id}
            onChoose={onAsset}
          />
        )
      }
    />
  )
}
