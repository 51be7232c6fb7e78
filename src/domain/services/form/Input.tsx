import { useText } from '@core/i18n/useText'
import { Field } from '@ui/fields/Field'
import { keepCursor } from '@ui/fields/keepCursor'
import { type ComponentProps, useState } from 'react'
import styles from './Input.module.css'
import { kindError, type TextKind } from './textError'

interface InputProps extends Omit<ComponentProps<typeof Field>, 'onValue' | 'className' | 'error'> {
  kind?: TextKind | undefined
  /** Hidden characters, a numeric keypad, and no offer to save the value. */
  secret?: true
  value: string
  onValue(text: string): void
  /** Called when the user leaves the field. */
  onLeave(): void
  /** The error of the form. The field itself reports characters of another kind at once. */
  error: string | undefined
}

const withoutSpace = (text: string) => text.replace(/\s/g, '')

/** A field without white space. */
export function Input({ kind, secret, onValue, onLeave, error, ...rest }: InputProps) {
  const text = useText()
  // While an input method composes, the text may contain spaces and apostrophes, and a change would end the composition.
  const [isComposing, setComposing] = useState(false)
  const otherKind = isComposing ? undefined : kindError(rest.value, kind)
  return (
    <Field
      {...rest}
      {...(secret && { className: styles['secret'], inputMode: 'numeric' })}
      onValue={typed => onValue(isComposing ? typed : withoutSpace(typed))}
      onCompositionStart={() => setComposing(true)}
      onCompositionEnd={event => {
        setComposing(false)
        onValue(withoutSpace(event.currentTarget.value))
        keepCursor(event.currentTarget)
      }}
      onBlur={onLeave}
      error={error ?? (otherKind && text(otherKind))}
    />
  )
}
