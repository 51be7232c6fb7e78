import { apiConfig } from '@core/config'
import { type Query, requestJson, serviceUrl } from '@core/http'
import type { Endpoint } from './Endpoint'
import { judgeReply, type ServiceOutcome } from './judgeReply'

/** Sends a request that needs no session. Throws if there is no readable reply. */
export async function askOpenly<Data>(endpoint: Endpoint<Data>, query?: Query): Promise<ServiceOutcome<Data>> {
  return judgeReply(endpoint, await requestJson(serviceUrl(apiConfig.BASE, endpoint.path, query)))
}
