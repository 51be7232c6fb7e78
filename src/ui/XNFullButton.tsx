import { ChevronRight } from 'lucide-react'
import type { MouseEventHandler, ReactNode } from 'react'
import styles from './XNFullButton.module.css'

interface XNFullButtonProps {
  label: string
  /** What the page is about, beside the label. */
  subject?: string | undefined
  icon?: ReactNode
  onClick?: MouseEventHandler<HTMLButtonElement>
}

/** A button with an arrow that opens another page, as an `<li>` of a `menu-list`. */
export function XNFullButton({ label, subject, icon, onClick }: XNFullButtonProps) {
  return (
    <li>
      <button type="button" className={`fullBtn ${icon ? '' : styles['bare']}`} onClick={onClick}>
        {icon}
        <span className="words">
          {label}
          {subject && <span className={styles['subject']}> {subject}</span>}
        </span>
        <ChevronRight className="icon" />
      </button>
    </li>
  )
}
