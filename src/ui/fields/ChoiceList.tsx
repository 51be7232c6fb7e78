import { Check } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './ChoiceList.module.css'

interface ChoiceListProps<T extends string> {
  /** `lang`: language of the label. */
  rows: readonly { value: T; label: string; picture: ReactNode; lang?: string }[]
  chosen: T | undefined
  onChoose(value: T): void
}

export function ChoiceList<T extends string>({ rows, chosen, onChoose }: ChoiceListProps<T>) {
  return (
    <ul className={`menu-list language-wrap ${styles['choices']}`}>
      {rows.map(({ value, label, picture, lang }) => (
        <li key={value}>
          <button
            type="button"
            className={value === chosen ? 'chosen' : undefined}
            aria-current={value === chosen}
            lang={lang}
            onClick={() => onChoose(value)}
          >
            {picture}
            {label}
            {value === chosen && <Check className="icon" />}
          </button>
        </li>
      ))}
    </ul>
  )
}
