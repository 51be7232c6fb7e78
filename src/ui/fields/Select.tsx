import { ChevronDown } from 'lucide-react'
import { useContext } from 'react'
import { FormBusy } from './FormBusy'
import styles from './Select.module.css'

interface SelectProps<T extends string> {
  id?: string
  /** For screen readers only: the field around the select shows a label of its own. */
  label: string
  options: readonly { value: T; label: string }[]
  value: T | undefined
  onChoose(value: T): void
  /** Fills its field. */
  wide?: boolean
  disabled?: boolean
  /** The option '' is no choice. */
  required?: boolean
}

/** A native select, for the box of a field or for a head. */
export function Select<T extends string>({
  id,
  label,
  options,
  value,
  onChoose,
  wide,
  disabled,
  required,
}: SelectProps<T>) {
  const isBusy = useContext(FormBusy)
  const looks = [styles['select'], wide && styles['wide'], !value && styles['open']].filter(Boolean)
  return (
    <span className={looks.join(' ')} data-choice={options.find(option => option.value === value)?.label}>
      <select
        id={id}
        aria-label={label}
        value={value ?? ''}
        disabled={disabled || isBusy}
        required={required}
        onChange={event => {
          const chosen = options.find(option => option.value === event.target.value)
          if (chosen) onChoose(chosen.value)
        }}
      >
        {value === undefined && <option value="" />}
        {options.map(option => (
          <option key={option.value} value={option.value}>
            {option.label}
          </option>
        ))}
      </select>
      <ChevronDown className="icon" />
    </span>
  )
}
