import { queryClient } from '@core/queryClient'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { forgetLink, linkReferenced } from './myAccounts'

/** Logs out and removes all data of the user: open keys, stored records and replies of the services. */
export function loginOut(): void {
  WalletUnlockActions.lock()
  keyring.forget()
  // A transaction that was made with `keepsKeys` could still be sent.
  TransactionConfirmActions.close()
  const { currentAccount } = AccountStore.getState()
  if (currentAccount) forgetLink(currentAccount)
  AccountActions.forgetUser()
  queryClient.clear()
  // The accounts of the wallet's keys stay linked, without being logged in.
  void linkReferenced()
}
