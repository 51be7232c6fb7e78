import { AccountStore } from '@domain/user/AccountStore'
import { SessionStore } from '../session/SessionStore'
import { sessionRenewed } from './asUser'
import type { Params, SendOptions, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * Wraps a call that the user has started. If the services want a login first, the request had no effect yet, and is sent
 * again in the new session, but not if the user cancels the login or another account has logged in.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params, options?: SendOptions) => {
    SessionStore.decline(undefined)
    const { currentAccount } = AccountStore.getState()
    const outcome = await call(endpoint, params, options)
    if (outcome.kind !== 'session' || !(await sessionRenewed())) return outcome
    const isSameUser = currentAccount === undefined || currentAccount === AccountStore.getState().currentAccount
    return isSameUser ? call(endpoint, params, options) : outcome
  }
}
