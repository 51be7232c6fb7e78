import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import type { useCodeStep } from './useCodeStep'
import { WithdrawCertification } from './WithdrawCertification'

interface BehindCodeStepProps extends Pick<ReturnType<typeof useCodeStep>, 'codeStep'> {
  children: ReactNode
}

/** A page whose form gives way to the code step while that shows, and keeps what was typed. */
export function BehindCodeStep({ codeStep, children }: BehindCodeStepProps) {
  return (
    <>
      {codeStep && (
        <Screen>
          <WithdrawCertification {...codeStep} />
        </Screen>
      )}
      <Screen hidden={codeStep !== undefined}>{children}</Screen>
    </>
  )
}
