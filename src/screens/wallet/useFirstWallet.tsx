import { messageOf, UserError } from '@core/UserError'
import { useStore } from '@core/useStore'
import { rememberLinked } from '@domain/accounts/linkedAccounts'
import { checkPassword } from '@domain/accounts/password/checkPassword'
import { noPassword, PasswordInput } from '@domain/accounts/password/PasswordInput'
import { AccountStore } from '@domain/user/AccountStore'
import { createWallet } from '@domain/wallet/manageWallets'
import { WalletDb } from '@domain/wallet/WalletDb'
import { useState } from 'react'
import { text } from './text'

/** For forms that need a wallet. If there is none, they create one, with a password that is typed in the same form. */
export function useFirstWallet() {
  const isThere = useStore(WalletDb, ({ wallet }) => wallet !== null)
  const [typed, setTyped] = useState(noPassword)
  return {
    /** Fields to show in the form of the task. */
    fields: !isThere && <PasswordInput value={typed} onValue={setTyped} use={text('keys.password_use')} />,
    ready: isThere || checkPassword(typed.password, typed.confirmation).valid,
    async provide(): Promise<void> {
      if (isThere) return
      try {
        await createWallet('default', typed.password)
      } catch (cause) {
        throw new UserError(text('wallet_createCatch', { err: messageOf(cause) }), { cause })
      }
      setTyped(noPassword)
      // The login may be older than the wallet.
      const { currentAccount } = AccountStore.getState()
      if (currentAccount) rememberLinked(currentAccount)
    },
  }
}
