import { text } from '@core/i18n/text'
import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import type { KvqCoin, PartnerRateEntry } from './partnerGateway'
import { ratesQuery } from './ratesQuery'

/** Reads rate and limit of a coin afresh, also for the screen. Throws if there are none. */
export async function readRate(coin: KvqCoin): Promise<PartnerRateEntry> {
  const rate = (await queryClient.fetchQuery(ratesQuery)).get(coin)
  if (!rate) throw new UserError(text('app.service_refused'))
  return rate
}
