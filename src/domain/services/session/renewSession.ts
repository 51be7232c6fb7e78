import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { memoKeyOf } from '@domain/transactions/encodeMemo'
import { lookUpAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { joinUnlock } from '@domain/wallet/keys/unlock'
import { endSession } from './endSession'
import { isLoggingIn, logIn } from './login'
import { SessionStore } from './SessionStore'

/** Minimum time between two logins, in case a service refuses every session. */
const PAUSE_MS = 30_000

let running: Promise<boolean> | undefined
/** The session from the last renewal. */
let newest: { readonly token: string; readonly madeAt: number } | undefined

/**
 * Logs in again after a request that the services refused. `token`: that of the request; `isOver`: whether its session has
 * ended. Resolves to whether there is a new session.
 */
export function renewSession(token: string | undefined, isOver: boolean): Promise<boolean> {
  const current = AccountStore.getState().token
  // The reply belongs to an older session.
  if (!running && token !== current) return Promise.resolve(current !== undefined)
  running ??= renew(isOver).finally(() => {
    running = undefined
  })
  return running
}

async function renew(isOver: boolean): Promise<boolean> {
  const { currentAccount, token } = AccountStore.getState()
  if (!currentAccount) return SessionStore.askLogin()
  if (isLoggingIn() || SessionStore.isDeclined) return false
  const isNew = newest && newest.token === token && performance.now() - newest.madeAt < PAUSE_MS
  if (isNew && !isOver) throw new UserError(text('app.service_refused'))
  SessionStore.hold(undefined)
  if (isOver) keyring.lock()

  const account = await lookUpAccount(currentAccount)
  if (AccountStore.getState().currentAccount !== currentAccount) return false
  const memoKey = account && memoKeyOf(account)
  if (!memoKey) return false
  if (!keyring.find(memoKey)) {
    // Opened with another of its keys, the account has no session.
    if (keyring.isOpen(signersOf(account))) return false
    return (await joinUnlock([memoKey])) && SessionStore.isHeld
  }
  const end = await logIn(account, keyring.find)
  if (end.kind === 'declined') endSession(account)
  if (end.kind !== 'done' || !end.token) return false
  SessionStore.hold(end.token)
  newest = { token: end.token, madeAt: performance.now() }
  return true
}
