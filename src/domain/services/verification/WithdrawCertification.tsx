import { Form } from '@ui/fields/Form'
import type { CodePurpose } from './codeRequests'
import { useVerificationCode } from './useVerificationCode'
import { VerificationForm } from './VerificationForm'

/** In scene "03" `data` is the withdrawal's memo, marked by the services. */
type WithdrawCertificationProps = { onSubmit(data?: string): void } & Exclude<CodePurpose, { scene: '17' }>

/** Verifies a code as a step within a page, in place of the page's own form. */
export function WithdrawCertification({ onSubmit, ...purpose }: WithdrawCertificationProps) {
  const verification = useVerificationCode(purpose, onSubmit)
  return (
    <Form busy={verification.verifying.busy} onSubmit={verification.verifying.run}>
      <VerificationForm verification={verification} contactsPage="/account/certification" />
    </Form>
  )
}
