import { useStore } from '@core/useStore'
import { useChain } from '@domain/live/useChainObject'
import { AccountRefsStore } from './AccountRefsStore'
import { getAccountsOfWallet } from './myAccounts'

const read = () => getAccountsOfWallet('full')

/**
 * Returns the accounts that the keys of the open wallet can sign for without others; undefined until they are known. Renders again
 * when the keys or the chain change the result.
 */
export function useAccountsOfWallet(): readonly string[] | undefined {
  useStore(AccountRefsStore, read)
  return useChain(read)
}
