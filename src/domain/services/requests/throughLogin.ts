import { SessionStore } from '../session/SessionStore'
import { sessionRenewed } from './asUser'
import type { Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * Wraps a call that the user has started. If the services want a login first, they have done nothing yet: the request
 * is sent again in the new session. If the user gives up the login, it is not.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params) => {
    SessionStore.decline(undefined)
    const outcome = await call(endpoint, params)
    return outcome.kind === 'session' && (await sessionRenewed()) ? call(endpoint, params) : outcome
  }
}
