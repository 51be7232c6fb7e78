import { ChainConfig } from '@chainlib/ChainConfig'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { BaseStore } from '@core/BaseStore'
import { UserError } from '@core/UserError'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { reasonOf } from './reasonOf'
import { type PendingTransaction, TransactionConfirmActions } from './TransactionConfirmActions'
import { text } from './text'

/** What the dialog shows. While a transaction is sent, it is closed. */
type Question =
  | { readonly phase: 'waiting'; readonly task: PendingTransaction }
  | { readonly phase: 'refused'; readonly task: PendingTransaction; readonly reason: string }
type Slot = Question | { readonly phase: 'empty' } | { readonly phase: 'sending'; readonly task: PendingTransaction }

export function isQuestion(slot: Slot): slot is Question {
  return slot.phase === 'waiting' || slot.phase === 'refused'
}

interface State {
  readonly slot: Slot
  /** Counts what the user was asked: what is meant for one question must not answer the next. */
  readonly question: number
}

const empty: Slot = { phase: 'empty' }

/** The one transaction that the user is asked about. */
class Store extends BaseStore<State> {
  /** Ended without news. What is heard of them later goes to the user alone. */
  readonly #unconfirmed = new WeakSet<PendingTransaction>()

  constructor() {
    super({ slot: empty, question: 0 })
    this.follow(TransactionConfirmActions.close, () => {
      this.#cancel()
      this.setState({ slot: empty })
    })
    this.follow(TransactionConfirmActions.broadcast, () => {
      const { slot } = this.getState()
      if (!isQuestion(slot)) return
      this.setState({ slot: { phase: 'sending', task: slot.task } })
      void this.#sign(slot)
    })
  }

  /** Asks the user about a transaction, in place of one that still waits for an answer. */
  readonly confirm = (task: PendingTransaction): void => {
    this.#cancel()
    this.#ask({ phase: 'waiting', task })
  }

  #ask(slot: Question): void {
    this.setState({ slot, question: this.getState().question + 1 })
  }

  /** What is being sent goes on by itself. */
  #cancel(): void {
    const { slot } = this.getState()
    if (isQuestion(slot)) slot.task.settle('cancelled')
  }

  /** The private keys are read now: they may have been locked while the dialog was open. */
  async #sign(question: Question): Promise<void> {
    const { task } = question
    try {
      if (await task.addSigners()) await this.#send(task)
      else if (this.#holds(task)) this.#ask(question)
      else task.settle('cancelled')
    } catch (error) {
      this.#refuse(task, error)
    }
  }

  async #send(task: PendingTransaction): Promise<void> {
    const { transaction, expiresIn = ChainConfig.expire_in_secs } = task
    // However long the transaction lives, nobody waits longer than twice the life of an ordinary one.
    const timeoutMs = setTimeout(() => this.#leaveOpen(task), ChainConfig.expire_in_secs * 2000)
    try {
      // Its life begins when the user agrees; a second try sends the same bytes.
      if (!transaction.tr_buffer) transaction.set_expire_seconds(expiresIn)
      const [{ block_num }] = await transaction.broadcast()
      // A late notice is good news as well.
      const message = text('transaction.transaction_confirmed', { block: block_num })
      NotificationActions.success({ message, autoDismiss: 3 })
      task.settle('included')
      this.#free(task)
    } catch (error) {
      if (error instanceof BroadcastError && error.fate === 'unknown') this.#leaveOpen(task)
      else this.#refuse(task, error)
    } finally {
      clearTimeout(timeoutMs)
    }
  }

  /** Sent, and no news: the user must not pay a second time without a look at the history. */
  #leaveOpen(task: PendingTransaction): void {
    if (this.#unconfirmed.has(task)) return
    this.#unconfirmed.add(task)
    NotificationActions.warning({ message: text('transaction.unconfirmed'), autoDismiss: 0 })
    task.settle('unconfirmed')
    this.#free(task)
  }

  /** The dialog comes back with the reason, unless it already shows another transaction. */
  #refuse(task: PendingTransaction, cause: unknown): void {
    const reason = reasonOf(cause)
    if (this.#holds(task)) this.#ask({ phase: 'refused', task, reason })
    else if (this.#unconfirmed.has(task)) {
      NotificationActions.error({ message: text('transaction.refused_late', { reason }), autoDismiss: 0 })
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
