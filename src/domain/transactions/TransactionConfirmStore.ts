import { ChainConfig } from '@chainlib/ChainConfig'
import { nodeAnswer } from '@chainlib/chain/ChainNode'
import { withTimeout } from '@chainlib/withTimeout'
import { BaseStore } from '@core/BaseStore'
import { UserError } from '@core/UserError'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { FinalError } from './operations'
import { isFinal, reasonOf } from './reasonOf'
import { sendAndFind } from './sendAndFind'
import { type PendingTransaction, TransactionConfirmActions } from './TransactionConfirmActions'
import { text } from './text'

/** What the dialog shows. */
type Question =
  | { readonly phase: 'waiting'; readonly task: PendingTransaction }
  /** Confirmed, and checked once more before it is sent. */
  | { readonly phase: 'checking'; readonly task: PendingTransaction }
  /** `isFinal`: another try cannot succeed either. */
  | { readonly phase: 'refused'; readonly task: PendingTransaction; readonly reason: string; readonly isFinal: boolean }
/** The dialog is closed while a transaction is sent. */
type Slot = Question | { readonly phase: 'empty' } | { readonly phase: 'sending'; readonly task: PendingTransaction }

export function isQuestion(slot: Slot): slot is Question {
  return slot.phase !== 'empty' && slot.phase !== 'sending'
}

interface State {
  readonly slot: Slot
  /** Counts the questions, so that a tap on one cannot answer the next. */
  readonly question: number
  /** Number of transactions that wait for their inclusion. The dialog may ask about another one meanwhile. */
  readonly sending: number
}

const empty: Slot = { phase: 'empty' }

/** The answer whether a transaction is included did not come in time. */
class NoAnswerError extends Error {}

/** The transaction that the user is asked about. There is at most one. */
class Store extends BaseStore<State> {
  /** Transactions that were settled as "unconfirmed". Their later result shows in a notice only. */
  readonly #unconfirmed = new WeakSet<PendingTransaction>()

  constructor() {
    super({ slot: empty, question: 0, sending: 0 })
    this.follow(TransactionConfirmActions.close, () => {
      this.#cancel()
      this.setState({ slot: empty })
    })
    this.follow(TransactionConfirmActions.broadcast, () => {
      const { slot } = this.getState()
      if (!isQuestion(slot) || slot.phase === 'checking') return
      this.setState({ slot: { phase: 'checking', task: slot.task } })
      void this.#check(slot)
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
  async #check(question: Question): Promise<void> {
    const { task } = question
    try {
      if (!(await task.addSigners())) {
        if (this.#holds(task)) this.#ask(question)
        return
      }
      await task.beforeSending?.()
      if (this.#holds(task)) await finalize(task)
    } catch (error) {
      // The dialog may stay open for longer than the keys.
      task.transaction.signer_private_keys = []
      this.#refuse(task, error)
      return
    }
    if (!this.#holds(task)) return
    this.setState({ slot: { phase: 'sending', task } })
    await this.#send(task)
  }

  async #send(task: PendingTransaction): Promise<void> {
    const inclusion = sendAndFind(task.transaction, () => {
      NotificationActions.info({ message: text('transaction.searching'), until: answer })
    })
    // The caller waits at most twice the lifetime of an ordinary transaction, even if this one has a longer one.
    const answer = withTimeout(inclusion, ChainConfig.expire_in_secs * 2000, new NoAnswerError())
    answer.catch(error => error instanceof NoAnswerError && this.#leaveOpen(task, inclusion))
    this.#countSending(1)
    const end = () => this.#countSending(-1)
    answer.then(end, end)
    try {
      const block = await inclusion
      const message = task.result ?? text('transaction.transaction_confirmed', { block })
      // After a long wait the user may look elsewhere.
      NotificationActions.success({ message, autoDismiss: this.#unconfirmed.has(task) ? 0 : 3 })
      task.settle('included')
      this.#free(task)
    } catch (error) {
      this.#refuse(task, error)
    }
  }

  #countSending(change: 1 | -1): void {
    this.setState({ sending: this.getState().sending + change })
  }

  /** Settles as "unconfirmed": the transaction was sent, and may be included. Its result still shows in a notice. */
  #leaveOpen(task: PendingTransaction, inclusion: Promise<unknown>): void {
    this.#unconfirmed.add(task)
    if (!task.findsResult) {
      NotificationActions.warning({ message: text('transaction.unconfirmed'), until: inclusion })
    }
    task.settle('unconfirmed')
    this.#free(task)
  }

  /** Reopens the dialog with the reason, unless it already shows another transaction. */
  #refuse(task: PendingTransaction, cause: unknown): void {
    const reason = reasonOf(cause)
    if (this.#holds(task)) this.#ask({ phase: 'refused', task, reason, isFinal: isFinal(cause) })
    else if (this.#unconfirmed.has(task)) {
      const message = cause instanceof FinalError ? reason : text('transaction.refused_late', { reason })
      NotificationActions.error({ message, autoDismiss: 0 })
    } else task.fail(new UserError(reason, { cause }))
  }

  #free(task: PendingTransaction): void {
    if (this.#holds(task)) this.setState({ slot: empty })
  }

  #holds(task: PendingTransaction): boolean {
    const { slot } = this.getState()
    return slot.phase !== 'empty' && slot.task === task
  }
}
export const TransactionConfirmStore = new Store()

/** Sets the expiry, which counts from now, and the bytes to sign. A second try sends the same bytes. */
async function finalize({ transaction, expiresIn = ChainConfig.expire_in_secs }: PendingTransaction): Promise<void> {
  if (transaction.tr_buffer) return
  transaction.set_expire_seconds(expiresIn)
  await nodeAnswer(transaction.finalize())
}
