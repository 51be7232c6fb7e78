import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice, for as many seconds; 0: until the user closes it. Returns a function that removes the notice. */
export function errorNotice(message: string, autoDismiss = 10): () => void {
  let end = () => {}
  const until = new Promise<void>(resolve => {
    end = resolve
  })
  NotificationActions.error({ message, autoDismiss, until })
  return end
}
