import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { altObj } from '@core/dispatcher'
import type { AppendParams, Outcome } from './operations'

/** A transaction on its way through the confirm dialog, and whoever waits for its end. */
export interface PendingTransaction {
  readonly transaction: TransactionBuilder
  readonly appendParams: AppendParams | undefined
  /** Seconds from the user's yes. */
  readonly expiresIn: number | undefined
  readonly settle: (outcome: Outcome) => void
  readonly fail: (error: Error) => void
}

export const TransactionConfirmActions = {
  /** Puts a transaction before the user, in place of one that still waits there. */
  confirm: altObj.action<PendingTransaction>(),
  /** The user agrees, or tries again after a refusal. */
  broadcast: altObj.action(),
  /** The user declines. */
  close: altObj.action(),
}
