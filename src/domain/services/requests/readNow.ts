import { UserError } from '@core/UserError'
import { asUser } from './asUser'
import { direct, type Params } from './direct'
import type { Endpoint } from './Endpoint'
import { missingReason } from './missingReason'
import { throughLogin } from './throughLogin'

/** Shows no notice of a refusal: the caller does. */
const ask = throughLogin(asUser(direct.get, undefined, () => {}))

/** Reads from the services right before something is sent. Throws why there is no answer, as a text for the user. */
export async function readNow<Data>(endpoint: Endpoint<Data>, params?: Params): Promise<Data> {
  const outcome = await ask(endpoint, params)
  if (outcome.kind === 'done') return outcome.data
  if (outcome.kind === 'failed') throw outcome.error
  throw new UserError(missingReason(outcome))
}
