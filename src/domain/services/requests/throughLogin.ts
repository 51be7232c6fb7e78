import { AccountStore } from '@domain/user/AccountStore'
import { SessionStore } from '../session/SessionStore'
import { askForLogin, sessionRenewed } from './asUser'
import type { Params, SendOptions, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * For an action of the user that needs a login: waits for the one that the refused request has started, and asks for the memo key if the
 * account is open without it. Resolves to whether there is a new session. Asks nothing if another account than `user` has logged in.
 */
export async function requestSession(user = AccountStore.getState().currentAccount): Promise<boolean> {
  const isRenewed = await sessionRenewed()
  if (!isStillOpen(user)) return false
  return (await askForLogin(session => session.requestMemoKey())) || isRenewed
}

/** Whether an action of this account may go on. A visitor may have logged in for it. */
function isStillOpen(user: string | undefined): boolean {
  return user === undefined || user === AccountStore.getState().currentAccount
}

/**
 * Wraps a call that the user has started. If the services want a login first, the request had no effect yet, and is sent
 * again in the new session, but not if the user cancels the login or another account has logged in.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params, options?: SendOptions) => {
    SessionStore.decline(undefined)
    const { currentAccount } = AccountStore.getState()
    const outcome = await call(endpoint, params, options)
    if (outcome.kind !== 'session' || !(await requestSession(currentAccount))) return outcome
    return isStillOpen(currentAccount) ? call(endpoint, params, options) : outcome
  }
}
