import { useText } from '@core/i18n/useText'
import { useContext, useId } from 'react'
import { capitalized } from './capitalized'
import type { FieldLook } from './FieldFrame'
import { FormBusy } from './FormBusy'
import { kindError, type TextKind } from './textError'
import { useComposition } from './useComposition'

export interface TextEntry {
  value: string
  /** A field without it is read-only. */
  onValue?: ((value: string) => void) | undefined
  /** Reports characters of another kind at once, unless the form has an `error`. */
  kind?: TextKind | undefined
}

interface TextProps extends FieldLook, TextEntry {
  placeholder?: string | undefined
}

/** Splits the props of a text field into those of its `FieldFrame` and those of its `input` or `textarea`. */
export function useTextControl<Props extends TextProps>(props: Props) {
  const { label, hideLabel, icon, aside, after, hint, error: formError, keepsLine, look, ...control } = props
  const { value, onValue, kind, placeholder, ...rest } = control
  const text = useText()
  const id = useId()
  const isBusy = useContext(FormBusy)
  const { isComposing, typing } = useComposition(value, onValue)
  // What an input method composes may contain spaces and apostrophes.
  const otherKind = isComposing ? undefined : kindError(value, kind)
  const error = formError ?? (otherKind && text(otherKind))
  return {
    frame: { id, label, hideLabel, icon, aside, after, hint, error, keepsLine, look, fixed: !onValue },
    control: {
      ...rest,
      placeholder: capitalized(placeholder),
      id,
      ...typing,
      readOnly: !onValue || isBusy,
      'aria-invalid': error !== undefined,
      'aria-describedby': (error ?? hint) ? `${id}-remark` : undefined,
    },
  }
}
