import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { whenKnown } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { nextPaint } from '@core/nextPaint'
import { UserError } from '@core/UserError'
import { isOfWallet } from '@domain/accounts/myAccounts'
import { newAccounts, sharedAccounts } from '@domain/accounts/newAccounts'
import { requestAssets } from '@domain/accounts/readAhead'
import { loggedIn, passwordRefused } from '@domain/accounts/userEvents'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { matchKeys, signersOf } from '@domain/wallet/keys/accountKeys'
import { keyring, type OpenKeys } from '@domain/wallet/keys/keyring'
import { validatePassword } from '@domain/wallet/keys/unlock'
import { walletKnown } from '@domain/wallet/WalletDb'
import { text } from '../text'
import { endSession } from './endSession'
import { LoginRefusedError, logIn } from './login'
import { SessionStore } from './SessionStore'

/** How long a login waits for a block with an account that was registered moments ago. */
const ARRIVAL_MS = 15_000

/**
 * Logs in with the password of an account, with one of its private keys, or with the password of the open wallet if that has its
 * keys. After "open" the account is the current one, and its keys are open. Until then the account stays, and a wrong password
 * locks its keys. Throws a refusal of the services; if their first check has refused, the account is open nevertheless.
 * Waits until node and services know a new account. `dismissed` aborts when the user leaves the screen.
 */
export async function signIn(
  name: string,
  password: string,
  dismissed: AbortSignal,
): Promise<'open' | 'wrongPassword' | 'noAccount' | 'abandoned'> {
  // After the warning, the user may still want it.
  sharedAccounts.delete(name)
  const finding = newAccounts.has(name) ? awaitAccount(name, dismissed) : lookUpAccount(name)
  // Deriving the keys blocks the page.
  const [account] = await Promise.all([finding, nextPaint()])
  const keys = account && (await keysOpenedBy(password, account))
  if (dismissed.aborted) return 'abandoned'
  if (!keys) {
    passwordRefused()
    return account ? 'wrongPassword' : 'noAccount'
  }

  // The next screen usually shows what the account holds.
  requestAssets(account)
  const enter = (token?: string): 'open' | 'abandoned' => {
    // The user has been warned of it since the tap.
    if (sharedAccounts.has(name)) return 'abandoned'
    loggedIn(account.name, keys)
    // Now they are remembered for the next start.
    requestAssets(account)
    if (token) SessionStore.set(token)
    SessionStore.answerLogin(true)
    return 'open'
  }
  try {
    const end = await logIn(account, keyring.finder(keys), { dismissed })
    if (end.kind === 'done') return enter(end.token)
    if (end.kind === 'declined') {
      if (isOfWallet(account) === true) return enter()
      if (AccountStore.getState().currentAccount === account.name) endSession(account)
    }
    return 'abandoned'
  } catch (error) {
    if (error instanceof LoginRefusedError && error.step === 'check' && enter() === 'abandoned') return 'abandoned'
    throw error
  }
}

/** Like `lookUpAccount`, but waits for a new account. Throws a `UserError` if no block has it in time. */
async function awaitAccount(name: string, dismissed: AbortSignal): Promise<ChainAccount | null> {
  const known = await lookUpAccount(name)
  if (known) return known
  await whenKnown(() => ChainStore.getAccount(name) ?? undefined, ARRIVAL_MS).catch(cause => {
    if (!dismissed.aborted) throw new UserError(text('webapp.account.on_its_way', { name }), { cause })
  })
  return lookUpAccount(name)
}

async function keysOpenedBy(password: string, account: ChainAccount): Promise<OpenKeys | undefined> {
  const keys = matchKeys(account, password)
  if (keys.size > 0) return { login: { account: account.name, keys } }
  // Right after the start it is not open yet. If it cannot be opened, the screen says why.
  await walletKnown()
  return validatePassword(password, signersOf(account))
}
