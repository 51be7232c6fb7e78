import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { openNotice } from '@ui/messages/openNotice'
import { useEffect } from 'react'
import { text } from '../text'
import { SentStore } from './SentStore'

/** Keeps a notice on the screen while a transaction of the current account is looked for. */
export function useSearchNotice(): void {
  const account = useStore(AccountStore, ({ currentAccount }) => currentAccount)
  const phase = useStore(SentStore, () => SentStore.searchOf(account))
  useEffect(() => {
    if (!phase) return
    return phase === 'searching'
      ? openNotice('info', { message: text('transaction.searching'), closable: false })
      : openNotice('warning', { message: text('transaction.unconfirmed') })
  }, [phase])
}
