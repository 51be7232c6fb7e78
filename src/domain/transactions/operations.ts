import type { OperationName } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'
import { type PaymentWatch, watchPayments } from '@core/latestPayment'
import { UserError } from '@core/UserError'

/**
 * ["transfer", its fields]. The asset of a fee is a wish: an account that cannot pay in it pays in another one. A fee may be left
 * out, and is then wished in the chain's own asset.
 */
export type NewOperation = { [N in OperationName]: readonly [N, OperationInput<N>] }[OperationName]

/** What the confirm dialog shows besides the transaction. */
export type AppendParams =
  /** The side of an order, which decides how its price reads. */
  | { readonly type: 'buy' | 'sell' }
  | {
      readonly type: 'summary'
      /** A first line that says what the transaction does. */
      readonly text: string
    }
  /** A payment into a product of the maker that one of its pages has begun, not a link or the user's own words. */
  | { readonly type: 'deposit'; readonly product: string }
  | {
      readonly type: 'flash'
      readonly product: string
      readonly depositCoin: string
      readonly flashSymbol: string
      /** What the payment buys, in whole units. */
      readonly payout: string
      readonly swapRate: string | number
    }
  | {
      readonly type: 'withdrawal'
      /** Target address outside the chain, as the user has typed it. */
      readonly address: string
      /** The coin that arrives there, if it is another one. */
      readonly coin?: string
      /** How much arrives after the gateway's fee, if that is known. */
      readonly arrives?: { readonly payout: string; readonly symbol: string } | undefined
    }

/** Returns the name of the product that a payment goes into, if one of its pages has begun the payment. */
export function productOf(appendParams: AppendParams | undefined): string | undefined {
  return appendParams && 'product' in appendParams ? appendParams.product : undefined
}

/**
 * - cancelled: the user has declined, or no block has included the transaction in time.
 * - unconfirmed: it was sent, but its result is not known after two minutes. A block may still include it.
 */
export type Outcome = 'included' | 'cancelled' | 'unconfirmed'

/** The end of a payment. */
export interface PaymentEnd {
  readonly outcome: Outcome
  /** What has happened, once a block has included it, in the words of its notice: "100 USDT sent to marble-21". */
  readonly result?: string | undefined
}

/**
 * Checks that what the user has asked for may still be sent: password, login and confirm dialog can take long. Called right
 * before sending, after all of them. Reads what it needs from its source, and throws a `UserError` to stop it.
 */
export type BeforeSending = () => Promise<void>

/**
 * What has happened once a block has included a transaction: "100 USDT sent to marble-21". A function is called after
 * `BeforeSending`, which may have read what has changed since the tap.
 */
export type ResultText = string | (() => string)

/** An error that no other try can change. The confirm dialog then offers only to close it. */
export class FinalError extends UserError {}

/** An `AbortSignal`, or the state of a page (`usePageSignal`). */
export type AbortState = Pick<AbortSignal, 'aborted'>

/** The tap that has begun a payment. The user may wait, log in or type a code before the confirm dialog opens. */
export interface Tap {
  /** While it is aborted, neither password nor confirm dialog open: the user has left the form. */
  readonly signal?: AbortState | undefined
  /** Notices what other pages have paid since. */
  readonly watch: PaymentWatch
}

/** To be called first in the task of a payment. `usePaymentTask` does so for forms. */
export function tapped(signal?: AbortState): Tap {
  return { signal, watch: watchPayments() }
}
