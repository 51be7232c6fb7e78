import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useEffect } from 'react'
import { text } from '../text'
import { SentStore } from './SentStore'

/** Keeps a notice on the screen while a transaction of the current account is looked for. */
export function useSearchNotice(): void {
  const account = useStore(AccountStore, ({ currentAccount }) => currentAccount)
  const phase = useStore(SentStore, () => SentStore.searchOf(account))
  useEffect(() => {
    if (!phase) return
    let end = () => {}
    const until = new Promise<void>(resolve => (end = resolve))
    if (phase === 'searching')
      NotificationActions.info({ message: text('transaction.searching'), until, closable: false })
    else NotificationActions.warning({ message: text('transaction.unconfirmed'), until })
    return end
  }, [phase])
}
