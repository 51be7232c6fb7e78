import { useStore } from '@core/useStore'
import { useChain } from '@domain/live/useChainObject'
import { AccountStore } from '@domain/user/AccountStore'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { getMyAccounts } from './myAccounts'

/** `getMyAccounts` for a component, which renders again when the user, the wallet's keys or the chain change the result. */
export function useMyAccounts(): readonly string[] {
  useStore(AccountStore, getMyAccounts)
  useStore(PrivateKeyStore, getMyAccounts)
  return useChain(getMyAccounts)
}
