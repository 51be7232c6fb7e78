import { asError } from '@core/asError'
import type { ServicePath } from '@core/http'
import { text } from '@core/i18n/text'
import { withTexts } from '@core/i18n/withTexts'
import { isCleanInput } from '@core/isCleanInput'
import { AccountStore } from '@domain/user/AccountStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { notifyError } from '@ui/messages/notifyError'
import type * as Session from '../session/renewSession'
import type { DirectCall, Params, SendOptions, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import type { Refused } from './judgeReply'

/** Shows the service's message with its formatting, which `msg` does not have. */
export function showRefusal({ msg, reply }: Refused): void {
  NotificationActions.warning({ message: msg ? { html: String(reply['msg']) } : text('app.service_refused') })
}

/** The login that the last refused request has started. */
let renewal: Promise<boolean> = Promise.resolve(false)

/** Waits for the login that a refused request has started. Resolves to whether there is a new session. */
export function sessionRenewed(): Promise<boolean> {
  return renewal
}

/**
 * Wraps a call: refuses unclean input, shows refusals in a notice, and starts a login if the services want one. `prepare`
 * resolves to false if the user has cancelled.
 */
export function asUser(call: DirectCall, prepare = async () => true, tell = showRefusal): ServiceCall {
  return async <Data>(endpoint: Endpoint<Data>, params: Params = {}, options: SendOptions = {}) => {
    if (!isClean(endpoint.path, params)) {
      NotificationActions.warning(text('webapp.publicTips.tip01'))
      return { kind: 'cancelled' }
    }
    const isSameUser = AccountStore.watchUser()
    try {
      if (!(await prepare())) return { kind: 'cancelled' }
      await options.beforeSending?.()
    } catch (error) {
      return isSameUser() ? { kind: 'failed', error: asError(error), wasSent: false } : { kind: 'cancelled' }
    }
    if (!isSameUser()) return { kind: 'cancelled' }
    const { token } = AccountStore.getState()
    const send = () => call(endpoint, params)
    const outcome = await (options.around?.(send) ?? send())
    if (!isSameUser()) return { kind: 'cancelled' }
    if (outcome.kind === 'session' && options.signal?.aborted) return { kind: 'cancelled' }
    if (outcome.kind === 'refused') tell(outcome)
    if (outcome.kind === 'session')
      renewal = askForLogin(isSameUser, session => session.renewSession(token, outcome.isOver))
    return outcome
  }
}

/**
 * Calls `ask` to log in, unless the user of the request has changed by then. Resolves to whether there is a new session. Shows an error in
 * a notice.
 */
export async function askForLogin(
  isSameUser: () => boolean,
  ask: (session: typeof Session) => Promise<boolean>,
): Promise<boolean> {
  try {
    // Loads the wallet, which the first screen does not need.
    const session = await withTexts(import('../session/renewSession'))
    return isSameUser() && (await ask(session))
  } catch (error) {
    notifyError(error)
    return false
  }
}

function isClean(path: ServicePath, params: Params): boolean {
  const segments = typeof path === 'string' ? [] : path.slice(1)
  return [...segments, ...Object.values(params)].every(value => value === undefined || isCleanInput(value))
}
