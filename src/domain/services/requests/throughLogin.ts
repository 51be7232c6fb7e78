import { SessionStore } from '../session/SessionStore'
import { sessionRenewed } from './asUser'
import type { Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * Wraps a call that the user has started. If the services want a login first, the request had no effect yet, and is sent
 * again in the new session. If the user cancels the login, it is not.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params) => {
    SessionStore.decline(undefined)
    const outcome = await call(endpoint, params)
    return outcome.kind === 'session' && (await sessionRenewed()) ? call(endpoint, params) : outcome
  }
}
