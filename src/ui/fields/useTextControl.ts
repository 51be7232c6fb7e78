import { type ChangeEvent, useContext, useId } from 'react'
import { capitalized } from './capitalized'
import type { FieldLook } from './FieldFrame'
import { FormBusy } from './FormBusy'
import { keepCursor } from './keepCursor'

export interface TextEntry {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
}

interface TextProps extends FieldLook, TextEntry {
  placeholder?: string | undefined
}

/** Splits the props of a text field into those of its `FieldFrame` and those of its `input` or `textarea`. */
export function useTextControl<Props extends TextProps>(props: Props) {
  const { label, hideLabel, icon, aside, after, hint, error, keepsLine, look, value, onValue, placeholder, ...rest } =
    props
  const id = useId()
  const isBusy = useContext(FormBusy)
  return {
    frame: { id, label, hideLabel, icon, aside, after, hint, error, keepsLine, look, fixed: !onValue },
    control: {
      ...rest,
      placeholder: capitalized(placeholder),
      id,
      value,
      readOnly: !onValue || isBusy,
      onChange(event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) {
        onValue?.(event.target.value)
        keepCursor(event.target)
      },
      'aria-invalid': error !== undefined,
      'aria-describedby': (error ?? hint) ? `${id}-remark` : undefined,
    },
  }
}
