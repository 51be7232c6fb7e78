import { Checkbox } from './Checkbox'
import styles from './ConfirmationList.module.css'

interface ConfirmationListProps<Value> {
  rows: readonly { value: Value; label: string }[]
  ticked: readonly Value[]
  onTicked(ticked: readonly Value[]): void
}

/** Boxes that must all be ticked before the user can go on. */
export function ConfirmationList<Value extends string>({ rows, ticked, onTicked }: ConfirmationListProps<Value>) {
  const toggle = (value: Value) =>
    onTicked(ticked.includes(value) ? ticked.filter(other => other !== value) : [...ticked, value])
  return (
    <div className={styles['rows']}>
      {rows.map(({ value, label }) => (
        <Checkbox key={value} required checked={ticked.includes(value)} onChange={() => toggle(value)}>
          {label}
        </Checkbox>
      ))}
    </div>
  )
}
