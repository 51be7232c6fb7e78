import { useStore } from '@core/useStore'
import { useChain } from '@domain/live/useChainObject'
import { AccountRefsStore } from './AccountRefsStore'
import { getAccountsOfWallet } from './myAccounts'

/** `getAccountsOfWallet` for a component, which renders again when the wallet's keys or the chain change the result. */
export function useAccountsOfWallet(): readonly string[] | undefined {
  useStore(AccountRefsStore, getAccountsOfWallet)
  return useChain(getAccountsOfWallet)
}
