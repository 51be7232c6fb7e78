import { useText } from '@core/i18n/useText'
import { Dialog } from '@ui/dialogs/Dialog'
import type { LoginRequests } from '../session/loginRequests'
import { useVerificationCode } from './useVerificationCode'
import { VerificationForm } from './VerificationForm'

interface CertificationModalProps {
  login: LoginRequests
  /** `discode` is valid for one login. */
  onSubmit(discode: string): void
  /** Called when the user closes the dialog. */
  onClose(): void
}

/** Asks for the code that the services want before a login. */
export function CertificationModal({ login, onSubmit, onClose }: CertificationModalProps) {
  const text = useText()
  const verification = useVerificationCode({ scene: '17', login }, (discode = '') => onSubmit(discode))
  return (
    <Dialog
      open
      title={text('webapp.certification.title')}
      onClose={onClose}
      onSubmit={verification.verifying.run}
      busy={verification.verifying.busy}
    >
      <VerificationForm verification={verification} labelEnd=":" />
    </Dialog>
  )
}
