import styles from './LoadingMark.module.css'
import { tiles } from './tiles'

/** The loading animation, without a text for screen readers: `TextLoading` has one. */
export function LoadingMark({ className = '' }: { className?: string | undefined }) {
  return (
    <svg className={`${styles['mark']} ${className}`} viewBox="0 0 94 100" aria-hidden="true">
      {tiles.map(tile => (
        <path key={tile} d={tile} />
      ))}
    </svg>
  )
}
