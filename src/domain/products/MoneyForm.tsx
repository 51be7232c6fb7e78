import { AmountField } from '@domain/paying/AmountField'
import { Button } from '@ui/Button'
import { DialogActions } from '@ui/dialogs/DialogActions'
import { Select } from '@ui/fields/Select'
import type { ReactNode } from 'react'
import styles from './MoneyForm.module.css'
import { useText } from './text'
import type { AmountForm } from './useAmountForm'

/** Where the money comes from, or where it goes. */
interface Party {
  /** Default: "From" or "To". */
  label?: string
  balance?: ReactNode
  /** Accounts or assets to choose from. A single one shows as plain text. */
  choices: readonly { readonly value: string; readonly label: string }[]
  chosen?: string | undefined
  onChoose?(value: string): void
}

interface MoneyFormProps {
  form: AmountForm
  from: Party
  to: Party
  /** Name of the coin, shown in place of the button that fills in the whole balance. */
  unit?: string
  /** Label of the button that sends. */
  send: string
  onCancel(): void
  /** Shown between amount and buttons. */
  children?: ReactNode
}

/** The content of a `Dialog` that moves money into or out of a product. The dialog's `onSubmit` is `form.send`. */
export function MoneyForm({ form, from, to, unit, send, onCancel, children }: MoneyFormProps) {
  const text = useText()
  return (
    <>
      <div className={styles['route']}>
        <PartyRow label={text('zorbFunds.from')} {...from} />
        <PartyRow label={text('zorbFunds.to')} {...to} />
      </div>
      <AmountField
        label={text('zorbFunds.amount')}
        placeholder="0.000000"
        entry={form.amount}
        error={form.error}
        after={
          unit ?? (
            <button type="button" className={`text-button ${styles['all']}`} onClick={form.fillAll}>
              {text('zorbFunds.total')}
            </button>
          )
        }
      />
      {children}
      <DialogActions>
        <Button onClick={onCancel}>{text('zorbFunds.cancel')}</Button>
        <Button type="submit" look="primary" busy={form.busy}>
          {(form.busy && form.busyLabel) || send}
        </Button>
      </DialogActions>
    </>
  )
}

function PartyRow({ label = '', balance, choices, chosen, onChoose }: Party) {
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
