import type { Chain } from '../chain/Chain.ts'
import type { DepositAddresses } from '../desk/DepositAddresses.ts'
import type { Movement, Payout } from '../desk/payment.ts'
import type { Fields } from '../Fields.ts'
import type { Text } from '../language.ts'
import type { Reply, ServiceRequest, Surroundings } from '../peers.ts'
import type { Codes } from './Codes.ts'
import type { Cards } from './card/Cards.ts'
import type { Photos } from './certification/Photos.ts'
import type { Dividends } from './dividend/Dividends.ts'
import type { FlashWallet } from './flash/FlashWallet.ts'
import type { SwapPeriods } from './flash/SwapPeriods.ts'
import type { Fund } from './fund/Fund.ts'
import type { Pledges } from './fund/Pledges.ts'
import type { Game } from './game/Game.ts'
import type { GameWallet } from './gameWallet/GameWallet.ts'
import type { Member } from './members.ts'
import type { Pictures } from './Pictures.ts'
import type { Sessions } from './Sessions.ts'

/** The state that the endpoints share. */
export interface Office {
  readonly clock: Surroundings['clock']
  readonly chain: Chain
  readonly members: Map<string, Member>
  readonly sessions: Sessions
  readonly codes: Codes
  readonly pictures: Pictures
  readonly photos: Photos
  readonly cards: Cards
  /** Memos for withdrawals to new addresses: each is valid for one payment of its account. */
  readonly withdrawalMemos: { readonly account: string; readonly memo: string }[]
  readonly depositAddresses: DepositAddresses
  /** Deposits at the gateway, oldest first. */
  readonly deposits: Movement[]
  /** Withdrawals through the gateway, oldest first. */
  readonly payouts: Payout[]
  /** Withdrawals from products to addresses outside the chain, oldest first. */
  readonly productPayouts: Payout[]
  readonly fund: Fund
  readonly pledges: Pledges
  readonly game: Game
  readonly gameWallet: GameWallet
  readonly flashWallet: FlashWallet
  readonly swapPeriods: SwapPeriods
  readonly dividends: Dividends
}

/** A request whose form has been verified. */
export interface Call {
  readonly request: ServiceRequest
  /** The sender. Empty if the request names none. */
  readonly account: string
  readonly token: string | undefined
  /** From the query, the body or the envelope. */
  readonly fields: Fields
}

/** What stands for "*" in the endpoint's path. */
export function segmentOf({ request: { path } }: Call): string {
  return decodeURIComponent(path.slice(path.lastIndexOf('/') + 1))
}

export type Gate = (call: Call, office: Office) => boolean

interface Access {
  /**
   * "secure": encrypted to the services. "plain": with language, token and account. "bare": without them.
   */
  readonly form: 'secure' | 'plain' | 'bare'
  /** Whether the request is allowed without a session. Default: never. */
  readonly isOpen?: Gate
}

export interface DataEndpoint extends Access {
  /** The reply's data. */
  readonly answer: (call: Call, office: Office) => unknown
  /** The reply's text on success. */
  readonly msg?: Text
}

interface FileEndpoint extends Access {
  /** A whole reply, such as a picture. */
  readonly file: (call: Call, office: Office) => Reply
}

export type Endpoint = DataEndpoint | FileEndpoint

/** By method and path, whose last segment can be "*". */
export type Endpoints = Readonly<Record<string, Endpoint>>

export const always: Gate = () => true
/** Open to an account whose login takes a code. */
export const duringCheck: Gate = ({ account }, { sessions }) => sessions.isChecked(account)
