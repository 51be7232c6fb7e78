import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { SentStore } from './sent/SentStore'

/**
 * Returns whether a transaction of the current account is under way, whichever page of the app has sent it. Nothing else should
 * be paid until its result is known, or until the search has taken too long.
 */
export function useIsSending(): boolean {
  const account = useStore(AccountStore, ({ currentAccount }) => currentAccount)
  return useStore(SentStore, () => SentStore.isBusy(account))
}
