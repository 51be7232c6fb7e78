import { SentStore } from './sent/SentStore'
import { tellResult, tellSentElsewhere } from './sent/tellResult'
import { resultOf } from './TransactionConfirmActions'
import type { Question } from './TransactionConfirmStore'

/** Tells what the user has to know after closing the confirm dialog, if there is anything. */
export function tellCancelled({ phase, task }: Question): void {
  if (phase === 'waiting') return
  const result = resultOf(task)
  // This page has sent the same before, and does not know yet what has become of it.
  const isRepeated = SentStore.getState().followed.some(({ sent }) => sent.result === result)
  // The payment of another page can have been the same, which "Nothing has been paid" would deny.
  if (task.isPaidElsewhere()) tellSentElsewhere()
  // The dialog has told of a refusal.
  else if (phase === 'checking' && result && !isRepeated) tellResult({ result }, undefined, false)
}
