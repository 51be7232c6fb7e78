import { asError } from '@core/asError'
import { apiConfig } from '@core/config'
import { answerLost, type Query, requestJson, serviceUrl } from '@core/http'
import { text } from '@core/i18n/text'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { Endpoint } from './Endpoint'
import { judgeReply, type ServiceOutcome } from './judgeReply'
import { sealForServices } from './sealForServices'

export type Params = Query
export type ServiceCall = <Data>(endpoint: Endpoint<Data>, params?: Params) => Promise<ServiceOutcome<Data>>
/** Takes a timeout in ms of its own. */
export type DirectCall = <Data>(
  endpoint: Endpoint<Data>,
  params?: Params,
  timeoutMs?: number,
) => Promise<ServiceOutcome<Data>>

/**
 * Requests that bring an answer and do nothing else: no check of the input, no notice, no login.
 * Only what opens a session sends them. Everybody else takes `FetchUtil` and `SecurityFetchUtils`.
 */
export const direct: { readonly get: DirectCall; readonly post: DirectCall; readonly postSecurely: DirectCall } = {
  get(endpoint, query, timeoutMs) {
    return exchange(
      endpoint,
      async () => {
        const { token, headers } = identity()
        const url = serviceUrl(apiConfig.BASE, endpoint.path, query)
        // Behind the caller's query: some services have a `token` of their own there.
        const ours = new URLSearchParams({ lang: serviceLanguage(), token: String(token) })
        return [`${url}${url.includes('?') ? '&' : '?'}${ours}`, { headers }]
      },
      timeoutMs,
    )
  },

  post(endpoint, params, timeoutMs) {
    return exchange(
      endpoint,
      async () => {
        const { token, headers } = identity()
        return [
          serviceUrl(apiConfig.BASE, endpoint.path),
          posted(headers, { ...params, lang: serviceLanguage(), token }),
        ]
      },
      timeoutMs,
    )
  },

  /** Only the services can read the parameters, and only the owner of the account's memo key can send them. */
  postSecurely(endpoint, params = {}, timeoutMs) {
    return exchange(
      endpoint,
      async () => {
        const { currentAccount } = AccountStore.getState()
        if (!currentAccount) throw new UserError(text('app.login_needed'))
        const memo = sealForServices(await findAccount(currentAccount), JSON.stringify(params))
        const { account, token, headers } = identity()
        const envelope = {
          h: { c: 'p', v: '1.0.0', a: account, t: Date.now(), s: token },
          b: memo.message,
          f: { pk: memo.from, nonce: memo.nonce },
        }
        return [serviceUrl(apiConfig.BASE, endpoint.path), posted(headers, envelope)]
      },
      timeoutMs,
    )
  },
}

type Request = readonly [url: string, init: RequestInit]

/** `compose` may fail as well: nothing is sent then. */
export async function exchange<Data>(
  endpoint: Endpoint<Data>,
  compose: () => Promise<Request>,
  timeoutMs?: number,
): Promise<ServiceOutcome<Data>> {
  try {
    const [url, init] = await compose()
    const reply = requestJson(url, {
      ...init,
      // Addresses and answers belong to the user alone.
      cache: 'no-store',
      referrerPolicy: 'no-referrer',
      ...(timeoutMs !== undefined && { signal: AbortSignal.timeout(timeoutMs) }),
    })
    const outcome = reply.then(answer => judgeReply(endpoint, answer))
    return await (init.method === 'POST' ? outcome.catch(answerLost) : outcome)
  } catch (error) {
    return { kind: 'failed', error: asError(error) }
  }
}

/** What is absent travels as the text "null" in headers and queries, and as null in JSON. */
function identity() {
  const { currentAccount: account = null, token = null } = AccountStore.getState()
  return { account, token, headers: { Accept: 'application/json', btsAccount: String(account), token: String(token) } }
}

function posted(headers: Readonly<Record<string, string>>, body: object): RequestInit {
  return { method: 'POST', headers: { ...headers, 'Content-type': 'application/json' }, body: JSON.stringify(body) }
}

/** The language that the services answer in, by their own names. */
export function serviceLanguage(): string {
  return storage.get('lang', v.string(), 'zh_CN')
}
