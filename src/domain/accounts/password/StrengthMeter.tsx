import { useText } from '@core/i18n/useText'
import { Meter } from '@ui/Meter'
import styles from './StrengthMeter.module.css'
import { useStrength } from './useStrength'

function lookOf(strength: number): string | undefined {
  if (strength === 5) return styles['high']
  return strength === 4 ? styles['medium'] : styles['low']
}

export function StrengthMeter({ password }: { password: string }) {
  const text = useText()
  const strength = useStrength(password)
  return (
    <Meter className={lookOf(strength)} label={text('wallet.strength', { strength })} steps={5} reached={strength} />
  )
}
