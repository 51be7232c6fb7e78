import { CircleAlert } from 'lucide-react'
import { Checkbox } from './Checkbox'
import styles from './ConfirmationList.module.css'

interface ConfirmationListProps<Value> {
  rows: readonly { value: Value; label: string }[]
  ticked: readonly Value[]
  onTicked(ticked: readonly Value[]): void
  /** Says that all of them must be ticked. Shows until they are. */
  hint: string
  /** The user has tried to go on without. */
  isMissed: boolean
}

/** Boxes that must all be ticked before the user can go on. */
export function ConfirmationList<Value extends string>(props: ConfirmationListProps<Value>) {
  const { rows, ticked, onTicked, hint, isMissed } = props
  const toggle = (value: Value) =>
    onTicked(ticked.includes(value) ? ticked.filter(other => other !== value) : [...ticked, value])
  return (
    <div>
      {rows.map(({ value, label }) => (
        <div key={value} className={styles['row']}>
          <Checkbox required checked={ticked.includes(value)} onChange={() => toggle(value)}>
            {label}
          </Checkbox>
        </div>
      ))}
      {ticked.length < rows.length && (
        <p className={`${styles['hint']} ${isMissed ? styles['missed'] : ''}`} role={isMissed ? 'alert' : undefined}>
          {isMissed && <CircleAlert className="icon" />}
          {hint}
        </p>
      )}
    </div>
  )
}
