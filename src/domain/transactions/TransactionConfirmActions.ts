import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { dispatcher } from '@core/dispatcher'
import type { PaymentWatch } from '@core/latestPayment'
import type { AppendParams, BeforeSending, Outcome, ResultText } from './operations'
import type { Prepared } from './process_transaction'

/** A transaction that the user has to confirm, and the callbacks for its result. Its watch has begun with the tap. */
export interface PendingTransaction extends Prepared, PaymentWatch {
  readonly transaction: TransactionBuilder
  readonly appendParams?: AppendParams | undefined
  /** Seconds until it expires, from the time of the head block that is read right before it is signed. */
  readonly expiresIn?: number | undefined
  /** Without it the notice names the block. */
  readonly result?: ResultText | undefined
  readonly beforeSending?: BeforeSending | undefined
  readonly settle: (outcome: Outcome) => void
  readonly fail: (error: Error) => void
}

export function resultOf({ result }: Pick<PendingTransaction, 'result'>): string | undefined {
  return typeof result === 'function' ? result() : result
}

export const TransactionConfirmActions = {
  /** The user agrees, or tries again after a refusal. */
  broadcast: dispatcher.action(),
  /** The user declines. */
  close: dispatcher.action(),
}
