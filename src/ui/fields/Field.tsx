import { useText } from '@core/i18n/useText'
import { type ComponentProps, useState } from 'react'
import { amountKeys } from './amountKeys'
import styles from './Field.module.css'
import { FieldFrame, type FieldLook } from './FieldFrame'
import { keepCursor } from './keepCursor'
import { kindError, type TextKind } from './textError'
import { type TextEntry, useTextControl } from './useTextControl'

interface FieldProps
  extends FieldLook,
    TextEntry,
    Omit<ComponentProps<'input'>, 'id' | 'value' | 'onChange' | 'className'> {
  /** Removes white space from what the user types. */
  withoutSpace?: boolean
  /** Reports characters of another kind at once, unless the form has an `error`. */
  kind?: TextKind | undefined
  /** Hidden characters, a numeric keypad, and no offer to save the value. */
  secret?: boolean
}

/** One line of text. */
export function Field({ withoutSpace = false, kind, secret = false, ...props }: FieldProps) {
  const { value, onValue, error, look } = props
  const text = useText()
  // While an input method composes, the text may contain spaces and apostrophes, and a change would end the composition.
  const [isComposing, setComposing] = useState(false)
  const otherKind = isComposing ? undefined : kindError(value, kind)
  const enter = (typed: string) => onValue?.(withoutSpace ? typed.replace(/\s/g, '') : typed)
  const { frame, control } = useTextControl({
    ...props,
    onValue: onValue && (isComposing ? onValue : enter),
    error: error ?? (otherKind && text(otherKind)),
  })
  return (
    <FieldFrame {...frame}>
      <input
        inputMode={look === 'money' ? amountKeys : undefined}
        autoComplete="off"
        {...(secret && { className: styles['secret'], inputMode: 'numeric' })}
        onCompositionStart={() => setComposing(true)}
        onCompositionEnd={event => {
          setComposing(false)
          if (!withoutSpace) return
          enter(event.currentTarget.value)
          keepCursor(event.currentTarget)
        }}
        {...control}
      />
    </FieldFrame>
  )
}
