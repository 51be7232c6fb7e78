import { useText } from '@core/i18n/useText'
import { Form } from '@ui/fields/Form'
import type { CodePurpose } from './codeRequests'
import { useVerificationCode } from './useVerificationCode'
import { VerificationForm } from './VerificationForm'
import styles from './VerificationForm.module.css'

export type StepPurpose = Exclude<CodePurpose, { scene: '17' }>

/** In scene "03" `data` is the withdrawal's memo, marked by the services. */
type WithdrawCertificationProps = { onSubmit(data?: string): void; onBack(): void } & StepPurpose

/** Verifies a code as a step within a page, in place of the page's own form. */
export function WithdrawCertification({ onSubmit, onBack, ...purpose }: WithdrawCertificationProps) {
  const text = useText()
  const verification = useVerificationCode(purpose, onSubmit)
  return (
    <Form busy={verification.verifying.busy} onSubmit={verification.verifying.run}>
      <VerificationForm verification={verification} contactsPage="/account/certification" />
      <button type="button" className={`text-button ${styles['back']}`} onClick={onBack}>
        {text('webapp.certification.return')}
      </button>
    </Form>
  )
}
