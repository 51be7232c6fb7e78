import { chosenLocale } from './i18n/chosenLocale'
import { IntlStore } from './i18n/IntlStore'
import { locales } from './i18n/locales'
import { text } from './i18n/text'
import { UserError } from './UserError'

/** Fields that are undefined are left out. */
export type Query = Readonly<Record<string, string | number | undefined>>

/** A constant path, or one followed by segments from outside. `serviceUrl` encodes these, and refuses "." and "..". */
export type ServicePath = string | readonly [path: string, ...segments: string[]]

export function serviceUrl(root: string, path: ServicePath, query: Query = {}): string {
  const [constant, ...segments] = typeof path === 'string' ? [path] : path
  const address = [root + constant, ...segments.map(encodedSegment)].join('/')
  const parameters = new URLSearchParams()
  for (const [name, value] of Object.entries(query)) if (value !== undefined) parameters.set(name, String(value))
  const asked = parameters.toString()
  return asked ? `${address}?${asked}` : address
}

function encodedSegment(segment: string): string {
  // Browsers resolve these two even when they are encoded: the request would reach another operation.
  if (segment === '.' || segment === '..') throw new UserError(text('app.bad_address_part', { part: segment }))
  return encodeURIComponent(segment)
}

/** Default request timeout. */
const TIMEOUT_MS = 30_000
/** Timeout for photos, which take long on a slow connection. */
const UPLOAD_TIMEOUT_MS = 120_000
/** The user waits for it after a file could not be loaded. */
const VERSION_TIMEOUT_MS = 5_000

/** Returns the body as JSON, whatever the status. Check it with a schema before use. */
export async function requestJson(url: string, init?: RequestInit): Promise<unknown> {
  return (await requestReply(url, init)).body
}

/** Returns the HTTP status too. */
export async function requestReply(url: string, init: RequestInit = {}): Promise<{ status: number; body: unknown }> {
  const { signal = AbortSignal.timeout(TIMEOUT_MS) } = init
  try {
    const response = await send(url, { ...init, signal })
    return { status: response.status, body: await response.json() }
  } catch (cause) {
    if (isAbortedByCaller(signal)) throw cause
    const key = cause instanceof SyntaxError ? 'app.service_unreadable' : 'app.service_unreachable'
    throw new UserError(text(key), { cause })
  }
}

/** Posts a form and returns the answer as JSON. Throws at an error status. */
export async function sendForm(url: string, form: FormData): Promise<unknown> {
  const signal = AbortSignal.timeout(UPLOAD_TIMEOUT_MS)
  const response = await send(url, { method: 'POST', body: form, signal }).catch(cause => {
    throw new UserError(text('app.service_unreachable'), { cause })
  })
  if (!response.ok) throw new UserError(text('app.service_failed', { status: response.status }))
  return response.json().catch(cause => {
    throw new UserError(text('app.service_unreadable'), { cause })
  })
}

/** Whether the server has another version of the app than this page. Undefined if it does not answer in time, or with something else. */
export async function hasNewVersion(): Promise<boolean | undefined> {
  try {
    const page = await fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(VERSION_TIMEOUT_MS) })
    // Its name changes with every other file of the app. The login page of a network has scripts too, but not this one.
    const [start] = /\/assets\/start-[\w-]+\.js/.exec(await page.text()) ?? []
    return start === undefined ? undefined : !document.querySelector(`[src$="${start}"]`)
  } catch {
    return undefined
  }
}

/** Whether the server of the page answers. A redirect counts, such as to the login page of a network. */
export function isPageServed(): Promise<boolean> {
  const signal = AbortSignal.timeout(TIMEOUT_MS)
  return fetch(location.href, { cache: 'no-store', redirect: 'manual', signal }).then(
    ({ status }) => status < 500,
    () => false,
  )
}

/** Sends a request for texts in the app's language; until it has one, the browser names its own. */
function send(url: string, init: RequestInit): Promise<Response> {
  const headers = new Headers(init.headers)
  const { code, tables } = IntlStore.getState().loaded
  const locale = chosenLocale() ?? (tables > 0 ? code : undefined)
  if (locale) headers.set('Accept-Language', locales[locale].tag)
  return fetch(url, { ...init, headers })
}

/** The server may have executed the request, but its answer was lost. */
export class AnswerLostError extends UserError {}

/**
 * Rethrows the failure of a request that changes something, with a message that says so: a second request could pay twice.
 */
export function answerLost(cause: unknown): never {
  throw new AnswerLostError(text('app.answer_lost'), { cause })
}

/** A timeout aborts the signal too. */
function isAbortedByCaller(signal: AbortSignal | null): boolean {
  return signal?.aborted === true && !(signal.reason instanceof DOMException && signal.reason.name === 'TimeoutError')
}
