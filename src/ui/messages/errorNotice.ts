import { NotificationActions } from './NotificationActions'

/** Shows an error for `autoDismiss` seconds; 0: until the user closes the notice. Returns a function that removes it earlier. */
export function errorNotice(message: string, autoDismiss = 10): () => void {
  let end = () => {}
  const until = new Promise<void>(resolve => {
    end = resolve
  })
  NotificationActions.error({ message, autoDismiss, until })
  return end
}
