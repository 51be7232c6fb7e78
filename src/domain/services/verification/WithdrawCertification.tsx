import { Form } from '@ui/fields/Form'
import type { CodePurpose } from './codeRequests'
import { useVerificationCode } from './useVerificationCode'
import { VerificationForm } from './VerificationForm'

/** In scene "03" the withdrawal's memo comes back as `data`, with the services' mark. */
type WithdrawCertificationProps = { onSubmit(data?: string): void } & Exclude<CodePurpose, { scene: '17' }>

/** A step within a page, in place of the page's own form. */
export function WithdrawCertification({ onSubmit, ...purpose }: WithdrawCertificationProps) {
  const verification = useVerificationCode(purpose, onSubmit)
  return (
    <Form busy={verification.verifying.busy} onSubmit={verification.verifying.run}>
      <VerificationForm verification={verification} />
    </Form>
  )
}
