import { useStore } from '@core/useStore'
import { useChain } from '@domain/live/useChainObject'
import { AccountStore } from '@domain/user/AccountStore'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { getUsableAccounts } from './myAccounts'

/** Returns the accounts that the user can act for. Renders again when the user, the wallet's keys or the chain change them. */
export function useMyAccounts(): readonly string[] {
  useStore(AccountStore, getUsableAccounts)
  useStore(PrivateKeyStore, getUsableAccounts)
  return useChain(getUsableAccounts)
}
