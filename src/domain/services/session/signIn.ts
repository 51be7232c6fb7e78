import { loggedIn, passwordRefused } from '@domain/accounts/userEvents'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { endSession, isInWallet } from './endSession'
import { LoginRefusedError, logIn } from './login'
import { SessionStore } from './SessionStore'

/**
 * Logs in with the password of an account, or with one of its private keys. After "open" the account is the current one, and
 * its keys are open. Until then the account stays, and a wrong password locks its keys. Throws a refusal of the services; if
 * their first check has refused, the account is open nevertheless. `dismissed` aborts when the user leaves the screen.
 */
export async function signIn(
  name: string,
  password: string,
  dismissed: AbortSignal,
): Promise<'open' | 'wrongPassword' | 'abandoned'> {
  const account = await lookUpAccount(name)
  const keys = account && matchKeys(account, password)
  if (!keys || keys.size === 0) {
    passwordRefused()
    return 'wrongPassword'
  }

  const login = { account: account.name, keys }
  const enter = (token?: string): 'open' => {
    loggedIn(login)
    if (token) SessionStore.hold(token)
    SessionStore.answerLogin(true)
    return 'open'
  }
  try {
    const end = await logIn(account, keyring.finder({ login }), { dismissed })
    if (end.kind === 'done') return enter(end.token)
    if (end.kind === 'declined') {
      if (isInWallet(account)) return enter()
      if (AccountStore.getState().currentAccount === account.name) endSession(account)
    }
    return 'abandoned'
  } catch (error) {
    if (error instanceof LoginRefusedError && error.step === 'check') enter()
    throw error
  }
}
