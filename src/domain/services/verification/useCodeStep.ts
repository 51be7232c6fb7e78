import { usePageStep } from '@ui/usePageStep'
import { type ComponentProps, useEffect, useState } from 'react'
import type { StepPurpose, WithdrawCertification } from './WithdrawCertification'

interface Verified {
  /** In scene "03" the withdrawal's memo, marked by the services. */
  readonly data: string | undefined
}

interface Step {
  readonly props: ComponentProps<typeof WithdrawCertification>
  end(): void
}

/** Verifies a code at the address "code" below that of the page, for a task that waits for the result. */
export function useCodeStep() {
  const [step, setStep] = useState<Step>()
  const { isOpen, open, leave } = usePageStep('code', step !== undefined)
  useEffect(() => (isOpen ? step?.end : undefined), [isOpen, step])
  return {
    /** Set while the step shows. */
    codeStep: isOpen ? step?.props : undefined,
    /** Resolves when the user has left the step, to undefined without a verified code. */
    verify: (purpose: StepPurpose) =>
      new Promise<Verified | undefined>(resolve => {
        let verified: Verified | undefined
        let isOver = false
        // A late result must not leave the page.
        const finish = (result?: Verified) => {
          if (isOver || !leave()) return
          isOver = true
          verified = result
        }
        const end = () => {
          isOver = true
          setStep(undefined)
          resolve(verified)
        }
        setStep({ props: { ...purpose, onSubmit: data => finish({ data }), onBack: () => finish() }, end })
        if (!open()) end()
      }),
  }
}
