import { Field } from '@ui/fields/Field'
import type { ComponentProps } from 'react'
import type { AmountEntry } from './useAmount'
import { useAmountEdits } from './useAmountEdits'

interface AmountFieldProps extends Omit<ComponentProps<typeof Field>, 'value' | 'onValue' | 'look' | 'keepsLine'> {
  entry: AmountEntry
  /** An error that the entry does not know. */
  error?: string | undefined
}

/** The field for an amount of money that the user types. */
export function AmountField({ entry, error, ...rest }: AmountFieldProps) {
  const { text, setText, isGrouped } = entry
  const edits = useAmountEdits(text, setText)
  return (
    <Field
      {...rest}
      look="money"
      {...(isGrouped ? edits : { value: text, onValue: setText })}
      onBlur={() => entry.leave()}
      error={entry.error ?? error}
      hint={entry.remark ?? rest.hint}
      keepsLine={!rest.hint}
    />
  )
}
