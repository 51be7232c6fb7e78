import { useText } from '@core/i18n/useText'
import styles from './StrengthMeter.module.css'
import { useStrength } from './useStrength'

const steps = [1, 2, 3, 4, 5]

function lookOf(strength: number): string | undefined {
  if (strength === 5) return styles['high']
  return strength === 4 ? styles['medium'] : styles['low']
}

export function StrengthMeter({ password }: { password: string }) {
  const text = useText()
  const strength = useStrength(password)
  return (
    <p
      className={`${styles['meter']} ${lookOf(strength)}`}
      role="img"
      aria-label={text('wallet.strength', { strength })}
    >
      {steps.map(step => (
        <i key={step} className={step <= strength ? styles['on'] : ''} />
      ))}
    </p>
  )
}
