import { type ComponentProps, useId } from 'react'
import { FieldFrame, type FieldLook } from './FieldFrame'

interface LongFieldProps
  extends Omit<FieldLook, 'money'>,
    Omit<ComponentProps<'textarea'>, 'id' | 'value' | 'onChange'> {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
}

/** For addresses and keys, which are checked letter by letter: all of them show. */
export function LongField({ label, icon, aside, after, hint, error, value, onValue, ...rest }: LongFieldProps) {
  const id = useId()
  return (
    <FieldFrame {...{ id, label, icon, aside, after, hint, error }}>
      <textarea
        rows={2}
        autoComplete="off"
        spellCheck={false}
        {...rest}
        id={id}
        value={value}
        readOnly={!onValue}
        onChange={event => onValue?.(event.target.value)}
        aria-invalid={error !== undefined}
        aria-describedby={(error ?? hint) ? `${id}-remark` : undefined}
      />
    </FieldFrame>
  )
}
