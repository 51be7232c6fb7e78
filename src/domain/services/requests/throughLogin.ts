import { AccountStore } from '@domain/user/AccountStore'
import { SessionStore } from '../session/SessionStore'
import { askForLogin, sessionRenewed } from './asUser'
import type { Params, SendOptions, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * For an action of the user that needs a login: waits for the one that the refused request has started, and asks for the memo key if the
 * account is open without it. Resolves to whether there is a new session.
 */
export async function requestSession(): Promise<boolean> {
  const isRenewed = await sessionRenewed()
  return (await askForLogin(session => session.requestMemoKey())) || isRenewed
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
    if (outcome.kind !== 'session' || !(await requestSession())) return outcome
    const isSameUser = currentAccount === undefined || currentAccount === AccountStore.getState().currentAccount
    return isSameUser ? call(endpoint, params, options) : outcome
  }
}
