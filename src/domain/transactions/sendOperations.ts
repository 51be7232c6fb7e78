import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import type { AppendParams, NewOperation, Outcome } from './operations'
import { process_transaction } from './process_transaction'
import { TransactionConfirmActions } from './TransactionConfirmActions'

export interface SendOptions {
  /** Public keys of the local wallet that must sign though the node cannot name them: owners of claimed balances. */
  readonly signers?: readonly string[]
  /** Seconds to live, where many signatures take long. */
  readonly expiresIn?: number
  readonly appendParams?: AppendParams | undefined
  /** The confirm dialog has the transaction. */
  readonly onConfirming?: (() => void) | undefined
}

/**
 * The one road to the node. Throws with a text for the user: before the confirm dialog,
 * or when the node refuses and the dialog already shows another transaction.
 */
export async function sendOperations(
  operations: readonly NewOperation[],
  { signers, expiresIn, appendParams, onConfirming }: SendOptions = {},
): Promise<Outcome> {
  const transaction = new TransactionBuilder()
  for (const [name, fields] of operations) transaction.add_type_operation(name, fields)
  if (!(await process_transaction(transaction, signers))) return 'cancelled'
  return new Promise((settle, fail) => {
    TransactionConfirmActions.confirm({ transaction, appendParams, expiresIn, settle, fail })
    onConfirming?.()
  })
}
