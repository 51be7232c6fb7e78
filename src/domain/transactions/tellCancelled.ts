import { tellSentElsewhere, tellStopped } from './sent/tellResult'
import type { Question } from './TransactionConfirmStore'

/** Tells what the user has to know after closing the confirm dialog, if there is anything. */
export function tellCancelled({ phase, task }: Question): void {
  if (phase === 'waiting') return
  // The payment of another page can have been the same.
  if (task.isPaidElsewhere()) tellSentElsewhere()
  // The dialog has told of a refusal.
  else if (phase === 'checking') tellStopped()
}
