import type { ChainAsset } from '@chainlib/chain/objects'
import { getAssetName } from '@domain/money/assetName'
import { isNoAmount } from '@domain/paying/amountEdits'
import { amountKeys } from '@ui/fields/amountKeys'
import { FormBusy } from '@ui/fields/FormBusy'
import { type Ref, useContext, useId } from 'react'
import styles from './OrderField.module.css'

interface OrderFieldProps {
  ref?: Ref<HTMLDivElement>
  label: string
  /** The asset whose name is behind the value. */
  unit?: ChainAsset
  value: string
  /** A field without it is read-only. */
  onValue?(text: string): void
  onBlur?(): void
}

/** Maximum characters of value and unit that fit on one line of the narrowest phones. */
const LINE_LENGTH = 12
const LONG_NAME = 8

/** A field for half a column: its label stands in the box, above the value. */
export function OrderField({ ref, label, unit, value, onValue, onBlur }: OrderFieldProps) {
  const id = useId()
  const name = unit && getAssetName(unit)
  const isLong = value.length + (name?.length ?? 0) > LINE_LENGTH
  return (
    <div ref={ref} className={styles['field']}>
      <label htmlFor={id} className="words">
        {label}
      </label>
      <input
        id={id}
        inputMode={amountKeys}
        autoComplete="off"
        className={value.length > LINE_LENGTH ? styles['long'] : undefined}
        value={value}
        readOnly={useContext(FormBusy) || !onValue}
        onChange={event => onValue?.(event.target.value)}
        onBlur={onBlur}
        aria-invalid={isNoAmount(value)}
      />
      {name && (
        <span className={`${isLong ? styles['above'] : ''} ${name.length > LONG_NAME ? styles['small'] : ''}`}>
          {name}
        </span>
      )}
    </div>
  )
}
