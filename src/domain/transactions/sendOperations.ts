import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import type { AppendParams, NewOperation, Outcome } from './operations'
import { process_transaction } from './process_transaction'
import { TransactionConfirmStore } from './TransactionConfirmStore'

export interface SendOptions {
  /** Public keys of the local wallet that must sign though the node cannot name them: owners of claimed balances. */
  readonly signers?: readonly string[]
  /** Seconds to live, where many signatures take long. */
  readonly expiresIn?: number
  readonly appendParams?: AppendParams | undefined
  /** Says what was done, once the transaction is included. */
  readonly describe?: (() => string) | undefined
  /** The confirm dialog has the transaction. */
  readonly onConfirming?: (() => void) | undefined
  /**
   * The transaction gets its private keys before the confirm dialog opens: a lock during the dialog does not stop it.
   */
  readonly keepsKeys?: true
}

/**
 * Asks the user to confirm operations, and sends them. Every transaction goes this way. Throws with a text for the
 * user: before the confirm dialog, or when the node refuses and the dialog already shows another transaction.
 */
export async function sendOperations(
  operations: readonly NewOperation[],
  { signers, expiresIn, appendParams, describe, onConfirming, keepsKeys }: SendOptions = {},
): Promise<Outcome> {
  const transaction = new TransactionBuilder()
  for (const [name, fields] of operations) transaction.add_type_operation(name, fields)
  const addSigners = await process_transaction(transaction, signers)
  if (!addSigners || (keepsKeys && !(await addSigners()))) return 'cancelled'
  return new Promise((settle, fail) => {
    TransactionConfirmStore.confirm({ transaction, addSigners, appendParams, expiresIn, describe, settle, fail })
    onConfirming?.()
  })
}
