import { Form } from '@ui/fields/Form'
import type { CertificationScene } from './codeRequests'
import { useVerificationCode } from './useVerificationCode'
import { VerificationForm } from './VerificationForm'

type WithdrawCertificationProps = { onSubmit(data?: string): void } & (
  | { scene: Exclude<CertificationScene, '03' | '17'> }
  /** The withdrawal's memo comes back as `data`, with the services' mark. */
  | { scene: '03'; withdrawAddress(): string }
)

/** A step within a page, in place of the page's own form. */
export function WithdrawCertification({ onSubmit, ...asked }: WithdrawCertificationProps) {
  const withdrawAddress = asked.scene === '03' ? asked.withdrawAddress : undefined
  const verification = useVerificationCode(asked.scene, onSubmit, withdrawAddress)
  return (
    <Form onSubmit={() => verification.verifying.run()}>
      <VerificationForm verification={verification} />
    </Form>
  )
}
