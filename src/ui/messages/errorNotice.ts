import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice. Returns a function that removes the notice. */
export function errorNotice(message: string): () => void {
  let end = () => {}
  const until = new Promise<void>(resolve => {
    end = resolve
  })
  NotificationActions.error({ message, autoDismiss: 10, until })
  return end
}
