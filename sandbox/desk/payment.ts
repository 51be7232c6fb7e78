import type { AssetAmount } from '@chainlib/chain/objects'
import type { Chain } from '../chain/Chain.ts'
import type { Partner } from '../partner/Partner.ts'
import type { Services } from '../services/Services.ts'

/** Accounts by name, the amount as on the chain. */
export interface Payment {
  readonly payer: string
  readonly payee: string
  readonly amount: AssetAmount
  /** Decrypted. Empty if there is none. */
  readonly memo: string
}

/** The peers that credit payments or pay out. */
export interface Recipients {
  readonly chain: Chain
  readonly services: Services
  readonly partner: Partner
}

/** Handles the payment, or returns false if it is for another row. Throws if the payment is wrong. */
export type DeskRow = (payment: Payment, recipients: Recipients) => boolean

/** A deposit or withdrawal of a chain account. */
export interface Movement {
  readonly account: string
  /** "BTC" */
  readonly coin: string
  /** What was paid, in whole units. */
  readonly amount: string
  /** What arrives after exchange and fees. */
  readonly received: string
  /** Milliseconds since 1970. */
  readonly time: number
}

/** A payment to an address outside the chain. */
export interface Payout extends Movement {
  readonly address: string
}
