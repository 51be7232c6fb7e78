import { type ComponentProps, useContext, useId } from 'react'
import { capitalized } from './capitalized'
import { FieldFrame, type FieldLook } from './FieldFrame'
import { FormBusy } from './FormBusy'
import { keepCursor } from './keepCursor'

interface LongFieldProps
  extends Omit<FieldLook, 'look'>,
    Omit<ComponentProps<'textarea'>, 'id' | 'value' | 'onChange'> {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
}

/** For addresses and keys, which are checked letter by letter: all of them show. */
export function LongField(props: LongFieldProps) {
  const { label, hideLabel, icon, aside, after, hint, error, keepsLine, value, onValue, ...rest } = props
  const id = useId()
  const isBusy = useContext(FormBusy)
  return (
    <FieldFrame {...{ id, label, hideLabel, icon, aside, after, hint, error, keepsLine }} fixed={!onValue}>
      <textarea
        rows={2}
        autoComplete="off"
        spellCheck={false}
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
