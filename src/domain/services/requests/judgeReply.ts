import { plainText } from '@core/i18n/plainText'
import { checked, matching } from '@core/schema'
import type { Endpoint } from './Endpoint'

/** The whole reply. Some services have fields of their own beside `code`, `data` and `msg`. */
export type ServiceResult = Readonly<Record<string, unknown>>

interface Answered {
  /** Plain text. */
  readonly msg: string
  readonly reply: ServiceResult
}

/** The services have done what was asked (code "1"). */
export interface Done<Data> extends Answered {
  readonly kind: 'done'
  readonly data: Data
}

/**
 * The services have understood the request and not done what it asks (code "2"). Reads keep the data that come along;
 * undefined if there are none of the endpoint's shape.
 */
interface Declined<Data> extends Answered {
  readonly kind: 'declined'
  readonly data: Data | undefined
}

/** Any other code. */
export interface Refused extends Answered {
  readonly kind: 'refused'
  readonly code: string
  /** Not from the services: a proxy has stopped waiting for them, or a server has failed halfway. */
  readonly isForeign?: boolean
}

export type ServiceOutcome<Data> =
  | Done<Data>
  | Declined<Data>
  | Refused
  /** The services want a login first (codes "6" and "9981"). `isOver`: the session of the request has ended (code "7"). */
  | { readonly kind: 'session'; readonly isOver: boolean }
  /** The user or the services (code "8") have cancelled the request. There is nothing to show. */
  | { readonly kind: 'cancelled' }
  /** No answer, an unreadable one, or the request could not be made. If it `wasSent`, it may have taken effect. */
  | { readonly kind: 'failed'; readonly error: Error; readonly wasSent: boolean }

/** Applies the codes of all services and the schema of the endpoint. Throws if the data of a success do not match it. */
export function judgeReply<Data>(endpoint: Endpoint<Data>, reply: unknown, status = 200): ServiceOutcome<Data> {
  if (!isRecord(reply)) return { kind: 'refused', code: '', isForeign: true, msg: '', reply: {} }
  const { code, data } = reply
  const msg = typeof reply['msg'] === 'string' ? plainText(reply['msg']) : ''
  // Codes are texts: a number is an unknown code.
  switch (code) {
    case '1':
      return { kind: 'done', data: checked(endpoint.data, data, String(endpoint.path)), msg, reply }
    case '2':
      return { kind: 'declined', data: endpoint.code1Only ? undefined : dataIfAny(endpoint, data), msg, reply }
    case '6':
    case '9981':
      return { kind: 'session', isOver: false }
    case '7':
      return { kind: 'session', isOver: true }
    case '8':
      return { kind: 'cancelled' }
    default:
      return {
        kind: 'refused',
        code: String(code ?? ''),
        isForeign: typeof code !== 'string' || status >= 500,
        msg,
        reply,
      }
  }
}

/** Returns the data of an answer, if it has any. */
export function answeredData<Data>(outcome: ServiceOutcome<Data>): Data | undefined {
  return 'data' in outcome ? outcome.data : undefined
}

function dataIfAny<Data>(endpoint: Endpoint<Data>, data: unknown): Data | undefined {
  return data === null || data === undefined ? undefined : matching(endpoint.data, data)[0]
}

function isRecord(reply: unknown): reply is ServiceResult {
  return typeof reply === 'object' && reply !== null
}
