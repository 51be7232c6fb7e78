import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { Params } from './direct'
import type { Endpoint } from './Endpoint'
import { FetchUtil } from './FetchUtil'
import { throughLogin } from './throughLogin'

/** Reads from the services right before something is sent. Throws a `UserError` unless they answer. */
export async function readNow<Data>(endpoint: Endpoint<Data>, params?: Params): Promise<Data> {
  const outcome = await throughLogin(FetchUtil.get)(endpoint, params)
  if (outcome.kind === 'session') throw new UserError(text('app.session_ended'))
  if (outcome.kind !== 'done') throw new UserError(text('app.load_failed'))
  return outcome.data
}
