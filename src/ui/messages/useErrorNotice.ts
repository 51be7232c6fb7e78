import { useEffect } from 'react'
import { NotificationActions } from './NotificationActions'

/** Shows an error in a notice, until the error changes or the component is unmounted. */
export function useErrorNotice(error: string | undefined): void {
  useEffect(() => {
    if (!error) return
    let end: (() => void) | undefined
    const until = new Promise<void>(resolve => {
      end = resolve
    })
    NotificationActions.error({ message: error, autoDismiss: 10, until })
    return end
  }, [error])
}
