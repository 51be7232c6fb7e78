import { text } from './i18n/text'
import { UserError } from './UserError'

/** What is undefined is left out. */
export type Query = Readonly<Record<string, string | number | undefined>>

/** A constant path, or one followed by outside segments: encoded, "." and ".." refused. */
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

/** Nobody waits longer for a server that keeps silent, unless they say so. */
const TIMEOUT_MS = 30_000

/** The body as JSON, whatever the status. */
export async function requestJson(url: string, init: RequestInit = {}): Promise<unknown> {
  const { signal = AbortSignal.timeout(TIMEOUT_MS) } = init
  try {
    const response = await fetch(url, { ...init, signal })
    return await response.json()
  } catch (cause) {
    if (isGivenUp(signal)) throw cause
    const key = cause instanceof SyntaxError ? 'app.service_unreadable' : 'app.service_unreachable'
    throw new UserError(text(key), { cause })
  }
}

/** The answer as JSON. An error status throws. */
export async function sendForm(url: string, form: FormData): Promise<unknown> {
  const response = await fetch(url, { method: 'POST', body: form }).catch(cause => {
    throw new UserError(text('app.service_unreachable'), { cause })
  })
  if (!response.ok) throw new UserError(text('app.service_failed', { status: response.status }))
  return response.json().catch(cause => {
    throw new UserError(text('app.service_unreadable'), { cause })
  })
}

/**
 * Rethrows the failure of a request that changes something: without a readable answer the server may have acted on it all
 * the same, and a second one could pay twice.
 */
export function answerLost(cause: unknown): never {
  throw new UserError(text('app.answer_lost'), { cause })
}

/** By the caller. A time limit that has passed is no decision of anybody. */
function isGivenUp(signal: AbortSignal | null): boolean {
  return signal?.aborted === true && !(signal.reason instanceof DOMException && signal.reason.name === 'TimeoutError')
}
