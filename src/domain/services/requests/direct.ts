import { asError } from '@core/asError'
import { apiConfig } from '@core/config'
import { answerLost, type Query, requestReply, type ServicePath, serviceUrl } from '@core/http'
import { chosenLocale } from '@core/i18n/chosenLocale'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import type { AbortState, BeforeSending } from '@domain/transactions/operations'
import { AccountStore } from '@domain/user/AccountStore'
import type { Endpoint } from './Endpoint'
import { judgeReply, type ServiceOutcome } from './judgeReply'

export type Params = Query
export type ReadCall = <Data>(endpoint: Endpoint<Data>, params?: Params) => Promise<ServiceOutcome<Data>>

/** Gets the function that sends a request, and resolves to its outcome. */
export type SendAround = <Data>(send: () => Promise<ServiceOutcome<Data>>) => Promise<ServiceOutcome<Data>>
export interface SendOptions {
  /** Called for each request, after password and login. What it throws is the error of a failure. */
  readonly beforeSending?: BeforeSending | undefined
  /**
   * Called in place of sending, after `beforeSending`. `useServiceWrite` passes the code that records money writes: called by `asUser`
   * itself, it would load with the first screen.
   */
  readonly around?: SendAround | undefined
  /** While it is aborted, no login is asked for: the user has left the form. The outcome is then `cancelled`. */
  readonly signal?: AbortState | undefined
}
export type ServiceCall = <Data>(
  endpoint: Endpoint<Data>,
  params?: Params,
  options?: SendOptions,
) => Promise<ServiceOutcome<Data>>
/** A call with a timeout in ms. */
export type DirectCall = <Data>(
  endpoint: Endpoint<Data>,
  params?: Params,
  timeoutMs?: number,
) => Promise<ServiceOutcome<Data>>

/** The account that a request is sent for, and its session. */
export interface Sender {
  readonly account: string | undefined
  readonly token: string | undefined
}

interface PlainRequests {
  readonly get: DirectCall
  readonly post: DirectCall
}

/** Returns calls without notices or logins. `senderOf` is called for each of them. */
export function requestsOf(senderOf: () => Sender): PlainRequests {
  return {
    get(endpoint, query, timeoutMs) {
      const compose = async () => {
        const sender = senderOf()
        const url = serviceUrl(apiConfig.BASE, endpoint.path, query)
        // After the caller's query, which has another `token` for some services.
        const ours = new URLSearchParams({ lang: serviceLanguage(), token: String(sender.token ?? null) })
        return [`${url}${url.includes('?') ? '&' : '?'}${ours}`, { headers: headersOf(sender) }] as const
      }
      return exchange(endpoint, compose, timeoutMs)
    },

    post(endpoint, params, timeoutMs) {
      const compose = async () => {
        const sender = senderOf()
        const { token = null } = sender
        return postRequest(endpoint.path, sender, { ...params, lang: serviceLanguage(), token })
      }
      return exchange(endpoint, compose, timeoutMs)
    },
  }
}

/** Calls for the current user, without a check of the input, a notice or a login. `README.md` lists the others. */
export const direct = requestsOf(() => {
  const { currentAccount: account, token } = AccountStore.getState()
  return { account, token }
})

export type Request = readonly [url: string, init: RequestInit]

/** Composes and sends a request, and judges the reply. If `compose` throws, nothing is sent. */
export async function exchange<Data>(
  endpoint: Endpoint<Data>,
  compose: () => Promise<Request>,
  timeoutMs?: number,
): Promise<ServiceOutcome<Data>> {
  let wasSent = false
  try {
    const [url, init] = await compose()
    wasSent = true
    const reply = requestReply(url, {
      ...init,
      // Keeps replies out of the cache, and the address from other sites.
      cache: 'no-store',
      referrerPolicy: 'no-referrer',
      ...(timeoutMs !== undefined && { signal: AbortSignal.timeout(timeoutMs) }),
    })
    const outcome = reply.then(({ body, status }) => judgeReply(endpoint, body, status))
    return await (init.method === 'POST' ? outcome.catch(answerLost) : outcome)
  } catch (error) {
    return { kind: 'failed', error: asError(error), wasSent }
  }
}

export function postRequest(path: ServicePath, sender: Sender, body: object): Request {
  const headers = { ...headersOf(sender), 'Content-type': 'application/json' }
  return [serviceUrl(apiConfig.BASE, path), { method: 'POST', headers, body: JSON.stringify(body) }]
}

/** Returns the headers that name the sender. The services expect "null" for a missing value. */
function headersOf({ account, token }: Sender) {
  return { Accept: 'application/json', btsAccount: account ?? 'null', token: token ?? 'null' }
}

/** Returns what the services call the language that the user has chosen, else the one that the app shows. */
export function serviceLanguage(): string {
  return locales[chosenLocale() ?? IntlStore.getState().currentLocale].serviceTag
}
