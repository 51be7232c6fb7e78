import { ConfirmActions } from './ConfirmActions'
import { ConfirmStore } from './ConfirmStore'

/** The dialog closes first, so that the answer may ask the next question. */
export function answerQuestion(answer: 'onOK' | 'onCancel'): void {
  const then = ConfirmStore.getState()[answer]
  ConfirmActions.reset()
  then?.()
}
