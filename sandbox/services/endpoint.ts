import type { Chain } from '../chain/Chain.ts'
import type { Fields } from '../Fields.ts'
import type { ServiceRequest, Surroundings } from '../peers.ts'
import type { Codes } from './Codes.ts'
import type { Member } from './members.ts'
import type { Pictures } from './Pictures.ts'
import type { Sessions } from './Sessions.ts'

/** What the endpoints work with. */
export interface Office {
  readonly clock: Surroundings['clock']
  readonly chain: Chain
  readonly members: Map<string, Member>
  readonly sessions: Sessions
  readonly codes: Codes
  readonly pictures: Pictures
}

/** A request whose form has been verified. */
export interface Call {
  readonly request: ServiceRequest
  /** Who asks. Empty when nobody is named. */
  readonly account: string
  readonly token: string | undefined
  /** From the query, the body or the envelope. */
  readonly fields: Fields
}

export type Gate = (call: Call, office: Office) => boolean

export interface Endpoint {
  /**
   * "secure": sealed in an envelope to the services. "plain": with language, token and account.
   * "bare": from a caller who adds none of these.
   */
  readonly form: 'secure' | 'plain' | 'bare'
  /** Whether it works without a session. By default it takes one. */
  readonly isOpen?: Gate
  /** The reply's data. */
  readonly answer: (call: Call, office: Office) => unknown
}

/** By method and path. */
export type Endpoints = Readonly<Record<string, Endpoint>>

export const toEverybody: Gate = () => true
/** To an account that has to prove itself with a code before it can log in. */
export const duringCheck: Gate = ({ account }, { sessions }) => sessions.isChecked(account)
