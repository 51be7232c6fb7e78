import type { ServicePath } from '@core/http'
import { joinUnlock } from '@domain/wallet/unlock'
import type { Params, ServiceCall } from './direct'
import { SessionStore } from './SessionStore'

/**
 * For what the user has begun. Where the services want a login first, they have done nothing yet: it is sent again when the
 * session stands. A user who gives up the login ends it.
 */
export function throughLogin(call: ServiceCall): ServiceCall {
  return async <T>(path: ServicePath, params?: Params) => {
    const outcome = await call<T>(path, params)
    const isReady = outcome.kind === 'session' && (await joinUnlock()) && (await SessionStore.settled())
    return isReady ? call<T>(path, params) : outcome
  }
}
