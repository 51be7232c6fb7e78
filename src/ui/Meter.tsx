import styles from './Meter.module.css'

interface MeterProps {
  /** For screen readers. */
  label: string
  steps: number
  reached: number
  /** May set `--reached`, the colour of the full tiles. */
  className?: string | undefined
}

/** A row of tiles, the reached ones full. */
export function Meter({ label, steps, reached, className = '' }: MeterProps) {
  return (
    <p className={`${styles['meter']} ${className}`} role="img" aria-label={label}>
      {Array.from({ length: steps }, (_, index) => index + 1).map(step => (
        <i key={step} className={step <= reached ? styles['on'] : ''} />
      ))}
    </p>
  )
}
