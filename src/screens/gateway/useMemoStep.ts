import { useState } from 'react'

interface MemoStep {
  /** The purpose of the payment, in the form that the services want. */
  readonly text: string
  /** Ends the step. Called without a memo if the user goes back. */
  answer(memo?: string): void
}

/** A step in place of a form, for a task that waits for its memo. */
export function useMemoStep() {
  const [step, setStep] = useState<MemoStep>()
  const askMemo = (text: string) =>
    new Promise<string | undefined>(resolve => {
      const asked: MemoStep = {
        text,
        answer(memo) {
          // A late answer leaves the next step open.
          setStep(current => (current === asked ? undefined : current))
          resolve(memo)
        },
      }
      setStep(asked)
    })
  return { step, askMemo }
}
