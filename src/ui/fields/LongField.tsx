import type { ComponentProps } from 'react'
import { FieldFrame, type FieldLook } from './FieldFrame'
import styles from './LongField.module.css'
import { type TextEntry, useTextControl } from './useTextControl'

interface LongFieldProps
  extends Omit<FieldLook, 'look'>,
    TextEntry,
    Omit<ComponentProps<'textarea'>, 'id' | 'value' | 'onChange' | 'className'> {
  /** Lines break between words. Default: anywhere. */
  prose?: boolean
}

/** A text of several lines, all of which show: addresses and keys are checked letter by letter. */
export function LongField({ prose = false, ...props }: LongFieldProps) {
  const { frame, control } = useTextControl(props)
  return (
    <FieldFrame {...frame}>
      <span
        className={`${styles['text']} ${prose ? styles['prose'] : ''}`}
        data-text={control.value || control.placeholder}
      >
        <textarea autoComplete="off" spellCheck={false} {...control} />
      </span>
    </FieldFrame>
  )
}
