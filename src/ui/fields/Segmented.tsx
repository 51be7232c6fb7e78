import { type ReactNode, useContext } from 'react'
import { FormBusy } from './FormBusy'
import styles from './Segmented.module.css'

interface SegmentedProps<T> {
  /** For screen readers only. */
  label: string
  options: readonly { value: T; label: string }[]
  value: T | undefined
  onChoose(value: NoInfer<T>): void
  /** A field for another value, at the end. */
  children?: ReactNode
}

/** A few values side by side, one of them chosen. */
export function Segmented<T extends string | number>({ label, options, value, onChoose, children }: SegmentedProps<T>) {
  const isBusy = useContext(FormBusy)
  return (
    <fieldset className={styles['segmented']} aria-label={label} disabled={isBusy}>
      {options.map(option => (
        <button
          key={option.value}
          type="button"
          aria-pressed={option.value === value}
          onClick={() => onChoose(option.value)}
        >
          {option.label}
        </button>
      ))}
      {children}
    </fieldset>
  )
}
