import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { watchPayments } from '@core/latestPayment'
import type { AppendParams, BeforeSending, NewOperation, Outcome, ResultText, Tap } from './operations'
import { process_transaction } from './process_transaction'
import { TransactionConfirmStore } from './TransactionConfirmStore'

/** Default `watch`: since the call. */
export interface SendOptions extends Partial<Tap> {
  /** Public keys of the local wallet that must sign, but that the node cannot find: owners of claimed balances. */
  readonly signers?: readonly string[]
  /** Lifetime in seconds, for transactions with many signatures, which take long. */
  readonly expiresIn?: number
  readonly appendParams?: AppendParams | undefined
  /** Every notice about the transaction says so. A lost connection empties the cache, so that names must be read before. */
  readonly result?: ResultText | undefined
  /** Called after each confirmation. The dialog stays open until it has ended, and shows what it throws. */
  readonly beforeSending?: BeforeSending | undefined
  /** Called when the confirm dialog opens. */
  readonly onConfirming?: (() => void) | undefined
  /**
   * The transaction gets its private keys before the confirm dialog opens: a lock during the dialog does not stop it.
   */
  readonly keepsKeys?: true
}

/**
 * Asks the user to confirm operations, and sends them. Throws a `UserError` before the confirm dialog opens, or if the node
 * refuses and the dialog already shows another transaction.
 */
export async function sendOperations(
  operations: readonly NewOperation[],
  { signers, onConfirming, keepsKeys, signal, watch = watchPayments(), ...options }: SendOptions = {},
): Promise<Outcome> {
  const transaction = new TransactionBuilder()
  for (const [name, fields] of operations) transaction.add_type_operation(name, fields)
  const prepared = await process_transaction(transaction, signers, signal)
  if (prepared && keepsKeys) transaction.add_signers(await prepared.findSigners())
  if (!prepared || signal?.aborted) return 'cancelled'
  return new Promise((settle, fail) => {
    TransactionConfirmStore.confirm({ transaction, ...prepared, ...watch, ...options, settle, fail })
    onConfirming?.()
  })
}
