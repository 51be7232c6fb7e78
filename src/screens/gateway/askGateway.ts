import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { Params, SendOptions } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { answeredData } from '@domain/services/requests/judgeReply'

/**
 * Returns the yes or no of the maker's gateway. Undefined: it did not answer the question, and a notice or a closed login
 * dialog has told the user. Throws if there is no readable reply.
 */
export async function askGateway(
  endpoint: Endpoint<boolean>,
  params: Params,
  options?: Pick<SendOptions, 'signal'>,
): Promise<boolean | undefined> {
  const outcome = await FetchUtil.get(endpoint, params, options)
  if (outcome.kind === 'failed') throw outcome.error
  if (outcome.kind === 'declined' && outcome.data === undefined) {
    throw new UserError(outcome.msg || text('app.service_refused'))
  }
  return answeredData(outcome)
}
