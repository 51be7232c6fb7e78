import type { ComponentProps } from 'react'
import { amountKeys } from './amountKeys'
import styles from './Field.module.css'
import { FieldFrame, type FieldLook } from './FieldFrame'
import { type TextEntry, useTextControl } from './useTextControl'

interface FieldProps
  extends FieldLook,
    TextEntry,
    Omit<ComponentProps<'input'>, 'id' | 'value' | 'onChange' | 'className'> {
  /** Removes white space from what the user types. */
  withoutSpace?: boolean
  /** Hidden characters, a numeric keypad, and no offer to save the value. */
  secret?: boolean
}

/** One line of text. */
export function Field({ withoutSpace = false, secret = false, ...props }: FieldProps) {
  const { onValue, look } = props
  const { frame, control } = useTextControl({
    ...props,
    onValue: onValue && (typed => onValue(withoutSpace ? typed.replace(/\s/g, '') : typed)),
  })
  return (
    <FieldFrame {...frame}>
      <input
        inputMode={look === 'money' ? amountKeys : undefined}
        autoComplete="off"
        {...(secret && { className: styles['secret'], inputMode: 'numeric' })}
        {...control}
      />
    </FieldFrame>
  )
}
