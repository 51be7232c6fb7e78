import type { ComponentProps } from 'react'
import { FieldFrame, type FieldLook } from './FieldFrame'
import { type TextEntry, useTextControl } from './useTextControl'

interface LongFieldProps
  extends Omit<FieldLook, 'look'>,
    TextEntry,
    Omit<ComponentProps<'textarea'>, 'id' | 'value' | 'onChange'> {}

/** For addresses and keys, which are checked letter by letter: all of them show. */
export function LongField(props: LongFieldProps) {
  const { frame, control } = useTextControl(props)
  return (
    <FieldFrame {...frame}>
      <textarea rows={2} autoComplete="off" spellCheck={false} {...control} />
    </FieldFrame>
  )
}
