import { apiConfig } from '@core/config'
import { type Query, requestJson, serviceUrl } from '@core/http'

/** For what the services tell everybody, session or not. Undefined when they refuse. */
export async function askOpenly(path: string, query?: Query): Promise<unknown> {
  const reply = await requestJson(serviceUrl(apiConfig.BASE, path, query))
  if (typeof reply !== 'object' || reply === null || !('code' in reply) || !('data' in reply)) return undefined
  return reply.code === '1' || reply.code === 1 ? reply.data : undefined
}
