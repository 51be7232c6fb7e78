import { ChevronRight } from 'lucide-react'
import type { MouseEventHandler, ReactNode } from 'react'
import styles from './XNFullButton.module.css'

interface XNFullButtonProps {
  label: string
  icon?: ReactNode
  isShowIcon?: boolean
  onClick?: MouseEventHandler<HTMLButtonElement>
}

/** A button with an arrow that opens another page, as an `<li>` of a `menu-list`. */
export function XNFullButton({ label, icon, isShowIcon = true, onClick }: XNFullButtonProps) {
  return (
    <li>
      <button type="button" className={`fullBtn ${icon ? '' : styles['bare']}`} onClick={onClick}>
        {icon}
        <span className="words">{label}</span>
        {isShowIcon && <ChevronRight className="icon" />}
      </button>
    </li>
  )
}
