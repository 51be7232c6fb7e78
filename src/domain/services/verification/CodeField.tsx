import { Field } from '@ui/fields/Field'
import { useTask } from '@ui/useTask'
import { MessageSquareText } from 'lucide-react'
import { useText } from '../text'
import { useCountdown } from './useCountdown'
import styles from './VerificationForm.module.css'

/** Time until a verification code can be requested again (resent). */
const RESEND_SECONDS = 60

interface CodeFieldProps {
  value: string
  onValue(code: string): void
  /** Resolves to whether a code was sent. The field shows its error. */
  ask(): Promise<boolean>
  /** Codes from text messages are digits, those from e-mails may have letters. */
  inputMode: 'numeric' | 'text'
  label?: string
  error?: string | undefined
  autoFocus?: boolean
}

/** A field for a verification code with a button that requests one. The button is locked while `ask` runs, and for 60 s after it. */
export function CodeField({ value, onValue, ask, inputMode, label, error, autoFocus }: CodeFieldProps) {
  const text = useText()
  const [left, startCountdown] = useCountdown()
  const asking = useTask(async () => {
    if (await ask()) startCountdown(RESEND_SECONDS)
  })
  const isLocked = asking.busy || left > 0
  return (
    <Field
      keepsLine
      label={label ?? text('webapp.account.certification.validCode')}
      icon={<MessageSquareText className="icon" />}
      inputMode={inputMode}
      autoComplete="one-time-code"
      size={6}
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      autoFocus={autoFocus}
      placeholder={text('webapp.account.certification.validCodeInput')}
      value={value}
      onValue={onValue}
      error={error ?? asking.error}
      hint={isLocked && `${left || RESEND_SECONDS}${text('webapp.account.certification.countDown')}`}
      after={
        <button type="button" className={`text-button ${styles['ask']}`} disabled={isLocked} onClick={asking.run}>
          {text('webapp.account.certification.click')}
        </button>
      }
    />
  )
}
