import type { ServicePath } from '@core/http'
import { asMarkup } from '@core/i18n/asMarkup'
import { text } from '@core/i18n/text'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { joinUnlock } from '@domain/wallet/keys/unlock'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { SessionStore } from '../session/SessionStore'
import type { DirectCall, Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import { isCleanInput } from './isCleanInput'

const warn = (refusal: string) => NotificationActions.warning(asMarkup(refusal || text('app.service_refused')))

/**
 * The same call for everybody: it refuses unclean input, tells what the services refuse, and has the user log in where
 * they want it. `prepare` answers false when the user has given up.
 */
export function asUser(call: DirectCall, prepare = async () => true, tell = warn): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params: Params = {}) => {
    if (!isClean(endpoint.path, params)) {
      NotificationActions.warning(text('webapp.publicTips.tip01'))
      return { kind: 'cancelled' }
    }
    if (!(await prepare())) return { kind: 'cancelled' }
    const { token } = AccountStore.getState()
    const outcome = await call(endpoint, params)
    if (outcome.kind === 'refused') tell(outcome.msg)
    // What is said of an older session does not concern the current one.
    if (outcome.kind === 'session' && token === AccountStore.getState().token) renewSession(outcome.isOver)
    return outcome
  }
}

function isClean(path: ServicePath, params: Params): boolean {
  const segments = typeof path === 'string' ? [] : path.slice(1)
  return [...segments, ...Object.values(params)].every(value => value === undefined || isCleanInput(value))
}

function renewSession(isOver: boolean): void {
  // The login under way ends in a new one.
  if (SessionStore.isOpening) return
  if (isOver) {
    AccountActions.setToken(undefined)
    keyring.lock()
  }
  if (!keyring.isOpen('account')) void joinUnlock()
  else if (!SessionStore.isHeld) SessionStore.want()
}
