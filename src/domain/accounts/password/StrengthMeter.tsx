import { useText } from '@core/i18n/useText'
import { Meter } from '@ui/Meter'
import styles from './StrengthMeter.module.css'
import { useStrength } from './useStrength'

function lookOf(strength: number): string | undefined {
  if (strength === 5) return styles['high']
  return strength === 4 ? styles['medium'] : styles['low']
}

/** Below this grade a password can be found by trying: the public keys of the account show whether a guess is right. */
const SAFE = 3

export function StrengthMeter({ password }: { password: string }) {
  const text = useText()
  const strength = useStrength(password)
  const reached = strength ?? 0
  return (
    <>
      <Meter
        className={lookOf(reached)}
        label={text('wallet.strength', { strength: reached })}
        steps={5}
        reached={reached}
      />
      {strength !== undefined && strength < SAFE && <p className={styles['remark']}>{text('wallet.anyone_can_try')}</p>}
    </>
  )
}
