import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { BaseStore } from '@core/BaseStore'
import { refreshReads } from '@core/freshReads'
import { UserError } from '@core/UserError'
import { keyring } from '@domain/wallet/keys/keyring'
import { isFinal, reasonOf } from './reasonOf'
import { SentStore } from './sent/SentStore'
import { type PendingTransaction, resultOf, TransactionConfirmActions } from './TransactionConfirmActions'
import { text } from './text'

/** What the dialog shows. */
export type Question =
  | { readonly phase: 'waiting'; readonly task: PendingTransaction }
  /** Confirmed, and checked once more before it is sent. */
  | { readonly phase: 'checking'; readonly task: PendingTransaction }
  | {
      readonly phase: 'refused'
      readonly task: PendingTransaction
      readonly reason: string
      /** Another try cannot succeed either. */
      readonly isFinal: boolean
      /** False if a check has stopped it before. */
      readonly wasBroadcast: boolean
    }
/** The dialog is closed while a transaction is sent. */
type Slot = Question | { readonly phase: 'empty' } | { readonly phase: 'sending'; readonly task: PendingTransaction }

export function isQuestion(slot: Slot): slot is Question {
  return slot.phase !== 'empty' && slot.phase !== 'sending'
}

interface State {
  readonly slot: Slot
  /** Counts the questions, so that a tap on one cannot answer the next. */
  readonly question: number
}

const empty: Slot = { phase: 'empty' }

/** The transaction that the user is asked about. There is at most one. */
class Store extends BaseStore<State> {
  constructor() {
    super({ slot: empty, question: 0 })
    this.follow(TransactionConfirmActions.close, () => {
      this.#cancel()
      this.setState({ slot: empty })
    })
    this.follow(TransactionConfirmActions.broadcast, () => {
      const { slot } = this.getState()
      if (!isQuestion(slot) || slot.phase === 'checking') return
      this.setState({ slot: { phase: 'checking', task: slot.task } })
      void this.#send(slot)
    })
  }

  /** Asks the user about a transaction. Cancels the previous one unless it is being sent. */
  readonly confirm = (task: PendingTransaction): void => {
    this.#cancel()
    this.#ask({ phase: 'waiting', task })
  }

  #ask(slot: Question): void {
    this.setState({ slot, question: this.getState().question + 1 })
  }

  /** Cancels the transaction of the dialog. Does not stop one that is being sent. */
  #cancel(): void {
    const { slot } = this.getState()
    if (isQuestion(slot)) slot.task.settle('cancelled')
  }

  /**
   * Sends a confirmed transaction if it can be signed, still may be sent, and is still the one in the dialog: a log-out, a
   * closed dialog and another transaction cancel it. The private keys are read only now, because they may have been locked
   * while the dialog was open.
   */
  async #send(question: Question): Promise<void> {
    const { task } = question
    try {
      if (!(await task.unlock())) {
        if (this.#holds(task)) this.#ask(question)
        return
      }
      // Before the last check, which can lead to a login that locks the keys.
      const finding = task.findSigners()
      // Awaited below.
      finding.catch(() => {})
      await task.beforeSending?.()
      if (!this.#holds(task)) return
      await task.transaction.finalizeAgain(task.expiresIn)
      const signers = await finding
      const mustAsk = await task.mustAsk()
      if (!this.#holds(task)) return
      if (mustAsk) {
        // Not awaited: the dialog covers the balances, and the services may hang.
        void refreshReads()
        throw new UserError(text('app.sent_elsewhere'))
      }
      // The head block may have shown that the phone has slept since the keys were read: the next tap asks for the password.
      const isLate = signers.length > 0 && keyring.isOverdue()
      if (isLate || SentStore.isBusy()) return this.#ask(question)
      task.transaction.add_signers(signers)
      this.setState({ slot: { phase: 'sending', task } })
      task.settle(await SentStore.send(task.transaction, resultOf(task)))
      if (this.#holds(task)) this.setState({ slot: empty })
    } catch (error) {
      this.#refuse(task, error)
    } finally {
      // The dialog may be open again, for longer than the keys.
      task.transaction.signer_private_keys = []
    }
  }

  /** Reopens the dialog with the reason, unless it already shows another transaction. */
  #refuse(task: PendingTransaction, cause: unknown): void {
    const reason = reasonOf(cause)
    const wasBroadcast = cause instanceof BroadcastError
    if (this.#holds(task)) this.#ask({ phase: 'refused', task, reason, isFinal: isFinal(cause), wasBroadcast })
    else task.fail(new UserError(reason, { cause }))
  }

  #holds(task: PendingTransaction): boolean {
    const { slot } = this.getState()
    return slot.phase !== 'empty' && slot.task === task
  }
}
export const TransactionConfirmStore = new Store()
