import { CircleAlert } from 'lucide-react'
import styles from './MissingHint.module.css'

interface MissingHintProps {
  /** Whether the user has tried to send the form while this is missing. */
  isMissed: boolean
  children: string
}

/** Stands above the button of a form while something is missing that has no field of its own. */
export function MissingHint({ isMissed, children }: MissingHintProps) {
  return (
    <p className={`${styles['hint']} ${isMissed ? styles['missed'] : ''}`} role={isMissed ? 'alert' : undefined}>
      {isMissed && <CircleAlert className="icon" />}
      {children}
    </p>
  )
}
