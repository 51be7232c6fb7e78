import type { AssetAmount } from '@chainlib/chain/objects'
import type { Chain } from '../chain/Chain.ts'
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
}

/** Handles the payment, or returns false if it is for another row. Throws if the payment is wrong. */
export type DeskRow = (payment: Payment, recipients: Recipients) => boolean

/** A payment to an address outside the chain. */
export interface Payout {
  /** The chain account that withdrew the coins. */
  readonly account: string
  /** "BTC" */
  readonly coin: string
  readonly address: string
  /** What the account paid, in whole units. */
  readonly amount: string
  /** What arrives at the address. */
  readonly received: string
  /** Milliseconds since 1970. */
  readonly time: number
}
