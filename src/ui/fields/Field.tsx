import { type ComponentProps, useContext, useId } from 'react'
import { amountKeys } from './amountKeys'
import { capitalized } from './capitalized'
import { FieldFrame, type FieldLook } from './FieldFrame'
import { FormBusy } from './FormBusy'
import { keepCursor } from './keepCursor'

interface FieldProps extends FieldLook, Omit<ComponentProps<'input'>, 'id' | 'value' | 'onChange'> {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
}

export function Field(props: FieldProps) {
  const { label, hideLabel, icon, aside, after, hint, error, keepsLine, look, value, onValue, ...rest } = props
  const id = useId()
  const isBusy = useContext(FormBusy)
  return (
    <FieldFrame {...{ id, label, hideLabel, icon, aside, after, hint, error, keepsLine, look }} fixed={!onValue}>
      <input
        inputMode={look === 'money' ? amountKeys : undefined}
        autoComplete="off"
        {...rest}
        placeholder={capitalized(rest.placeholder)}
        id={id}
        value={value}
        readOnly={!onValue || isBusy}
        onChange={event => {
          onValue?.(event.target.value)
          keepCursor(event.target)
        }}
        aria-invalid={error !== undefined}
        aria-describedby={(error ?? hint) ? `${id}-remark` : undefined}
      />
    </FieldFrame>
  )
}
