import { useId } from 'react'
import { FieldFrame } from './FieldFrame'
import { Select } from './Select'

interface SelectFieldProps<T extends string> {
  label: string
  options: readonly { value: T; label: string }[]
  value: T | undefined
  onChoose(value: T): void
  error?: string | undefined
}

/** A field of a form whose value is chosen from a list. */
export function SelectField<T extends string>({ error, ...props }: SelectFieldProps<T>) {
  const id = useId()
  return (
    <FieldFrame id={id} label={props.label} error={error}>
      <Select wide required id={id} {...props} />
    </FieldFrame>
  )
}
