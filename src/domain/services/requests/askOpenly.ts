import { apiConfig } from '@core/config'
import { type Query, requestJson, type ServicePath, serviceUrl } from '@core/http'
import { judgeReply, type ServiceOutcome } from './judgeReply'

/** For what the services tell everybody, session or not. Without a reply it fails. */
export async function askOpenly(path: ServicePath, query?: Query): Promise<ServiceOutcome<unknown>> {
  return judgeReply(await requestJson(serviceUrl(apiConfig.BASE, path, query)))
}
