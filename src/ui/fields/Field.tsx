import { type ComponentProps, useId } from 'react'
import { amountKeys } from './amountKeys'
import { FieldFrame, type FieldLook } from './FieldFrame'

interface FieldProps extends FieldLook, Omit<ComponentProps<'input'>, 'id' | 'value' | 'onChange'> {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
}

export function Field({ label, icon, aside, after, hint, error, money, value, onValue, ...rest }: FieldProps) {
  const id = useId()
  return (
    <FieldFrame {...{ id, label, icon, aside, after, hint, error, money }}>
      <input
        inputMode={money ? amountKeys : undefined}
        autoComplete="off"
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
