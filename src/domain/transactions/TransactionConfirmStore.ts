import { ChainConfig } from '@chainlib/ChainConfig'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { BaseStore } from '@core/BaseStore'
import { markup, text } from '@core/i18n/text'
import { NotificationActions } from '@ui/NotificationActions'
import { reasonOf } from './reasonOf'
import { type Errand, TransactionConfirmActions } from './TransactionConfirmActions'

/** What the dialog shows. While a transaction is sent, it is closed. */
type Question =
  | { readonly phase: 'waiting'; readonly errand: Errand }
  | { readonly phase: 'refused'; readonly errand: Errand; readonly reason: string }
type Slot = Question | { readonly phase: 'empty' } | { readonly phase: 'sending'; readonly errand: Errand }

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
  readonly #unconfirmed = new WeakSet<Errand>()

  constructor() {
    super({ slot: empty, question: 0 })
    this.follow(TransactionConfirmActions.confirm, errand => {
      this.#cancel()
      this.#ask({ phase: 'waiting', errand })
    })
    this.follow(TransactionConfirmActions.close, () => {
      this.#cancel()
      this.setState({ slot: empty })
    })
    this.follow(TransactionConfirmActions.broadcast, () => {
      const { slot } = this.getState()
      if (!isQuestion(slot)) return
      this.setState({ slot: { phase: 'sending', errand: slot.errand } })
      void this.#send(slot.errand)
    })
  }

  #ask(slot: Question): void {
    this.setState({ slot, question: this.getState().question + 1 })
  }

  /** What is being sent goes on by itself. */
  #cancel(): void {
    const { slot } = this.getState()
    if (isQuestion(slot)) slot.errand.settle('cancelled')
  }

  async #send(errand: Errand): Promise<void> {
    const { transaction, expiresIn = ChainConfig.expire_in_secs } = errand
    // However long the transaction lives, nobody waits longer than twice the life of an ordinary one.
    const patience = setTimeout(() => this.#leaveOpen(errand), ChainConfig.expire_in_secs * 2000)
    try {
      // Its life begins when the user agrees; a second try sends the same bytes.
      if (!transaction.tr_buffer) transaction.set_expire_seconds(expiresIn)
      const [{ block_num }] = await transaction.broadcast()
      // A late notice is good news as well.
      const message = text('transaction.transaction_confirmed', { block: block_num })
      NotificationActions.success({ message, autoDismiss: 3 })
      errand.settle('included')
      this.#free(errand)
    } catch (error) {
      if (error instanceof BroadcastError && error.fate === 'unknown') this.#leaveOpen(errand)
      else this.#refuse(errand, error)
    } finally {
      clearTimeout(patience)
    }
  }

  /** Sent, and no news: the user must not pay a second time without a look at the history. */
  #leaveOpen(errand: Errand): void {
    if (this.#unconfirmed.has(errand)) return
    this.#unconfirmed.add(errand)
    NotificationActions.warning({ message: text('transaction.unconfirmed'), autoDismiss: 0 })
    errand.settle('unconfirmed')
    this.#free(errand)
  }

  /** The dialog comes back with the reason, unless it already shows another transaction. */
  #refuse(errand: Errand, cause: unknown): void {
    const reason = reasonOf(cause)
    if (this.#holds(errand)) this.#ask({ phase: 'refused', errand, reason })
    else if (this.#unconfirmed.has(errand)) {
      NotificationActions.error({ message: markup('transaction.refused_late', { reason }), autoDismiss: 0 })
    } else errand.fail(new Error(reason, { cause }))
  }

  #free(errand: Errand): void {
    if (this.#holds(errand)) this.setState({ slot: empty })
  }

  #holds(errand: Errand): boolean {
    const { slot } = this.getState()
    return slot.phase !== 'empty' && slot.errand === errand
  }
}
export const TransactionConfirmStore = new Store()
