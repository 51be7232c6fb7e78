import { AccountStore } from '@domain/user/AccountStore'
import { joinUnlock } from '@domain/wallet/keys/unlock'
import { SessionStore } from '../session/SessionStore'
import type { Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'

/**
 * For what the user has begun. Where the services want a login first, they have done nothing yet: it is sent again in the
 * new session. A user who gives up the login ends it.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params?: Params) => {
    const previous = AccountStore.getState().token
    const outcome = await call(endpoint, params)
    if (outcome.kind !== 'session' || !(await joinUnlock())) return outcome
    await SessionStore.settled()
    const { token } = AccountStore.getState()
    return token && token !== previous ? call(endpoint, params) : outcome
  }
}
