import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { memoKeyOf } from '@domain/transactions/encodeMemo'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { joinUnlock } from '@domain/wallet/keys/unlock'
import { endSession } from './endSession'
import { hasSessionEnded, isLoggingIn, type LoginEnd, logIn } from './login'
import { SessionStore } from './SessionStore'

/** Minimum time until a session that still holds is renewed again, in case an operation refuses every session. */
const PAUSE_MS = 30_000

/** The renewal that a request of the user or of a page has started. */
let running: Promise<boolean> | undefined
/** The renewal that a poll has started. */
let resuming: Promise<boolean> | undefined
/** The session from the last renewal. */
let newest: { readonly token: string | undefined; readonly madeAt: number } | undefined

/**
 * Logs in again after a request that the services refused. `token`: that of the request; `isOver`: whether its session has
 * ended. Resolves to whether there is a new session. Throws if the refused session is itself from a renewal moments ago, unless
 * the services say that it has ended.
 */
export async function renewSession(token: string | undefined, isOver: boolean): Promise<boolean> {
  const isSameUser = AccountStore.watchUser()
  // It may end without a session where the user would have given a code.
  await resuming?.catch(() => false)
  if (!isSameUser()) return false
  const current = AccountStore.getState().token
  // The reply belongs to an older session.
  if (!running && token !== current) return current !== undefined
  running ??= noted(renew(isOver)).finally(() => {
    running = undefined
  })
  return running
}

/** For polls without a session, and when the user returns to the app: logs in if the keys are open. Asks the user for nothing. */
export async function resumeSession(): Promise<void> {
  const { currentAccount } = AccountStore.getState()
  if (!currentAccount || running || resuming) return
  resuming = noted(resume(currentAccount)).finally(() => {
    resuming = undefined
  })
  await resuming
}

async function noted(renewal: Promise<boolean>): Promise<boolean> {
  const isRenewed = await renewal
  if (isRenewed) newest = { token: AccountStore.getState().token, madeAt: performance.now() }
  return isRenewed
}

async function resume(currentAccount: string): Promise<boolean> {
  const account = await lookUpAccount(currentAccount)
  const memoKey = account && memoKeyOf(account)
  if (!memoKey || !keyring.find(memoKey) || isLoggingIn() || SessionStore.isDeclined || SessionStore.isEndedElsewhere)
    return false
  return holdSession(await logIn(account, keyring.find, { isQuiet: true }))
}

async function renew(isOver: boolean): Promise<boolean> {
  const { currentAccount, token } = AccountStore.getState()
  if (!currentAccount) return SessionStore.askLogin()
  if (isLoggingIn() || SessionStore.isDeclined) return false
  const isNew = token && newest?.token === token && performance.now() - newest.madeAt < PAUSE_MS
  if (isNew) {
    const isTaken = isOver && (await hasSessionEnded(currentAccount))
    const { token: current } = AccountStore.getState()
    if (current !== token) return current !== undefined
    if (!isTaken) throw new UserError(text('app.service_refused'))
  }
  // With open keys the login below would take the session back from another device. Without a token no session can have ended.
  if ((isOver && token) || SessionStore.isEndedElsewhere) keyring.lock()
  SessionStore.set(undefined)

  const account = await lookUpAccount(currentAccount)
  if (AccountStore.getState().currentAccount !== currentAccount) return false
  const memoKey = account && memoKeyOf(account)
  if (!memoKey) return false
  if (keyring.find(memoKey)) {
    const end = await logIn(account, keyring.find)
    if (end.kind === 'declined') endSession(account)
    return holdSession(end)
  }
  // Opened with another of its keys, the account has no session until the user wants one (`requestMemoKey`).
  if (keyring.isOpen(signersOf(account))) return false
  return unlockAndLogIn(memoKey)
}

/** Resolves to whether the unlock dialog has brought a session. */
async function unlockAndLogIn(memoKey: string): Promise<boolean> {
  return (await joinUnlock([memoKey])) && SessionStore.isHeld
}

/**
 * For an action of the user: requests the memo key of an account that was opened with another of its keys. Pages do not, because
 * there may be no password for it. Resolves to whether there is a new session.
 */
export async function requestMemoKey(): Promise<boolean> {
  const { currentAccount, token } = AccountStore.getState()
  const account = currentAccount && !token && (await lookUpAccount(currentAccount))
  if (!account) return false
  const memoKey = memoKeyOf(account)
  if (!memoKey) throw new UserError(text('app.no_memo_key', { name: account.name }))
  // With locked keys the refused request has asked.
  if (!keyring.isOpen(signersOf(account))) return false
  return noted(unlockAndLogIn(memoKey))
}

function holdSession(end: LoginEnd): boolean {
  if (end.kind !== 'done' || !end.token) return false
  SessionStore.set(end.token)
  return true
}
