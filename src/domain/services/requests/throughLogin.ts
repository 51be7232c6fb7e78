import { SessionStore } from '../session/SessionStore'
import { sessionRenewed } from './asUser'
import type { Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * For what the user has started. Where the services want a login first, they have done nothing yet: the request is sent again
 * in the new session. A login that the user gives up ends it.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params) => {
    SessionStore.decline(undefined)
    const outcome = await call(endpoint, params)
    return outcome.kind === 'session' && (await sessionRenewed()) ? call(endpoint, params) : outcome
  }
}
