import { useState } from 'react'

interface MemoStep {
  /** What the payment is for, as the services want to read it. */
  readonly text: string
  /** Ends the step. Without a memo the user has gone back. */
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
