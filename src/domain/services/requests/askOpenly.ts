import { apiConfig } from '@core/config'
import { type Query, requestJson, serviceUrl } from '@core/http'
import type { Endpoint } from './Endpoint'
import { judgeReply, type ServiceOutcome } from './judgeReply'

/** Reads what the services answer without a session. Throws when there is no readable reply. */
export async function askOpenly<Data>(endpoint: Endpoint<Data>, query?: Query): Promise<ServiceOutcome<Data>> {
  return judgeReply(endpoint, await requestJson(serviceUrl(apiConfig.BASE, endpoint.path, query)))
}
