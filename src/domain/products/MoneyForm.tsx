import { AmountField } from '@domain/paying/AmountField'
import { Button } from '@ui/Button'
import { DialogActions } from '@ui/dialogs/DialogActions'
import { Select } from '@ui/fields/Select'
import type { ReactNode } from 'react'
import styles from './MoneyForm.module.css'
import { useText } from './text'
import type { MoneyEntry } from './useMoneyEntry'

/** Where the money comes from, or where it goes. */
interface Purse {
  /** Default: "From" or "To". */
  label?: string
  balance?: ReactNode
  /** Accounts or assets to choose from. A single one shows as plain text. */
  choices: readonly { readonly value: string; readonly label: string }[]
  chosen?: string | undefined
  onChoose?(value: string): void
}

interface MoneyFormProps {
  entry: MoneyEntry
  from: Purse
  to: Purse
  /** Name of the coin, shown in place of the button that fills in the whole balance. */
  unit?: string
  /** Label of the button that sends. */
  send: string
  onCancel(): void
  /** Shown between amount and buttons. */
  children?: ReactNode
}

/** The content of a `Dialog` that moves money into or out of a product. The dialog's `onSubmit` is `entry.send`. */
export function MoneyForm({ entry, from, to, unit, send, onCancel, children }: MoneyFormProps) {
  const text = useText()
  return (
    <>
      <div className={styles['route']}>
        <PurseRow label={text('zorbFunds.from')} {...from} />
        <PurseRow label={text('zorbFunds.to')} {...to} />
      </div>
      <AmountField
        label={text('zorbFunds.amount')}
        placeholder="0.000000"
        entry={entry.amount}
        error={entry.error}
        after={
          unit ?? (
            <button type="button" className={`text-button ${styles['all']}`} onClick={entry.fillAll}>
              {text('zorbFunds.total')}
            </button>
          )
        }
      />
      {children}
      <DialogActions>
        <Button onClick={onCancel}>{text('zorbFunds.cancel')}</Button>
        <Button type="submit" look="primary" busy={entry.busy}>
          {(entry.busy && entry.busyLabel) || send}
        </Button>
      </DialogActions>
    </>
  )
}

function PurseRow({ label = '', balance, choices, chosen, onChoose }: Purse) {
  const text = useText()
  return (
    <>
      <i />
      <div>
        <span className={styles['label']}>{label}</span>
        {balance !== undefined && (
          <span className={styles['balance']}>
            ({text('zorbFunds.balanceLeft')} {balance})
          </span>
        )}
        {choices.length > 1 && onChoose ? (
          <Select label={label} options={choices} value={chosen} onChoose={onChoose} />
        ) : (
          <strong>{choices[0]?.label}</strong>
        )}
      </div>
    </>
  )
}
