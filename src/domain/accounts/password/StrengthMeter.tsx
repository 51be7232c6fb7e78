import { useText } from '@core/i18n/useText'
import { useEffect, useState } from 'react'
import styles from './StrengthMeter.module.css'

const steps = [1, 2, 3, 4, 5]

function lookOf(strength: number): string | undefined {
  if (strength === 5) return styles['high']
  return strength === 4 ? styles['medium'] : styles['low']
}

/** Empty until the dictionary has come: it is loaded for the first letter. */
export function StrengthMeter({ password }: { password: string }) {
  const text = useText()
  const [strengthOf, setStrengthOf] = useState<(password: string) => number>()
  const isUsed = password !== ''
  useEffect(() => {
    if (!isUsed) return
    // Without it the password can be used all the same.
    import('./strengthOf').then(
      module => setStrengthOf(() => module.strengthOf),
      error => console.warn('No meter for the password', error),
    )
  }, [isUsed])

  const strength = isUsed && strengthOf ? strengthOf(password) : 0
  return (
    <p className={`meter ${lookOf(strength)}`} role="img" aria-label={text('wallet.strength', { strength })}>
      {steps.map(step => (
        <i key={step} className={step <= strength ? 'on' : ''} />
      ))}
    </p>
  )
}
