import { AccountStore } from '@domain/user/AccountStore'
import { SessionStore } from '../session/SessionStore'
import { askForLogin, sessionRenewed } from './asUser'
import type { Params, SendOptions, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * Gets a session for an action of the user: waits for the login that the refused request has started, and asks for the memo key if the
 * account is open without it. Resolves to whether the same user has a new session.
 */
export async function requestSession(): Promise<boolean> {
  const isSameUser = AccountStore.watchUser()
  const isRenewed = await sessionRenewed()
  const hasMemoKey = await askForLogin(isSameUser, session => session.requestMemoKey())
  return (hasMemoKey || isRenewed) && isSameUser()
}

/**
 * Wraps a call that the user has started. If the services want a login first, the request had no effect yet, and is sent
 * again in the new session, but not if the user cancels the login or another account has logged in.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params, options?: SendOptions) => {
    SessionStore.decline(undefined)
    const outcome = await call(endpoint, params, options)
    const isRenewed = outcome.kind === 'session' && (await requestSession())
    return isRenewed ? call(endpoint, params, options) : outcome
  }
}
