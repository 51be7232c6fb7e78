import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { altObj } from '@core/dispatcher'
import type { AppendParams, Outcome } from './operations'
import type { AddSigners } from './process_transaction'

/** A transaction on its way through the confirm dialog, and the callbacks for its end. */
export interface PendingTransaction {
  readonly transaction: TransactionBuilder
  readonly addSigners: AddSigners
  readonly appendParams: AppendParams | undefined
  /** Seconds from the user's yes. */
  readonly expiresIn: number | undefined
  /** Says what was done, once it is included. Without it a notice names the block. */
  readonly describe?: (() => string) | undefined
  readonly settle: (outcome: Outcome) => void
  readonly fail: (error: Error) => void
}

export const TransactionConfirmActions = {
  /** The user agrees, or tries again after a refusal. */
  broadcast: altObj.action(),
  /** The user declines. */
  close: altObj.action(),
}
