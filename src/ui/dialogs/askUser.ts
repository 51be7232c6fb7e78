import { ConfirmActions } from './ConfirmActions'
import { ConfirmStore } from './ConfirmStore'

/** False when the user declines or another question takes the dialog. */
export function askUser(title: string, message: string): Promise<boolean> {
  return new Promise(resolve => {
    const agree = () => resolve(true)
    ConfirmActions.show(title, message, agree, () => resolve(false))
    const stop = ConfirmStore.listen(({ onOK }) => {
      if (onOK === agree) return
      stop()
      // The dialog closes before it answers: a yes of the user is still on its way.
      queueMicrotask(() => resolve(false))
    })
  })
}
