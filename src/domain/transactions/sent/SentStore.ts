import { chainNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { BaseStore } from '@core/BaseStore'
import { refreshReads } from '@core/freshReads'
import { announcePayment, followPayments } from '@core/latestPayment'
import { pageSeen } from '@core/pageSeen'
import { AccountStore } from '@domain/user/AccountStore'
import { bytesToHex } from '@noble/hashes/utils.js'
import type { Outcome } from '../operations'
import { findInclusion } from './findInclusion'
import { isRepetition, isSame, type SentTransaction, sentTransactions } from './sentTransactions'
import { closeDenials, closeResults, closeSentElsewhere, tellResult } from './tellResult'

/** The time of two blocks. If the node has not answered by then, its answer may be lost, and the blocks are searched. */
const LATE_MS = 6000
/** Forms and confirm dialog are free again after this time, if a block has been made after the expiration or after this time. */
const OVERDUE_MS = 120_000
/** The same for a search that begins when all blocks that can include the transaction have long been made. */
const OLD_OVERDUE_MS = 20_000
/** A node that lacks the blocks this long after the expiration will not get them: the next start does not search again. */
const LOST_SECONDS = 24 * 3600

/*
 * A transaction is followed until its fate is known to the account that has sent it:
 *
 * | phase     | what it means                                  | what leads to another phase                              |
 * | --------- | ---------------------------------------------- | -------------------------------------------------------- |
 * | remote    | another page has sent it, and tells its fate   | 6 s without that → searching                             |
 * | sent      | this page has sent it; the node has to answer  | 6 s without an answer, or a lost one → searching         |
 * | searching | the blocks are read; the account cannot pay    | 120 s, or 20 s for an old transaction, and a block after |
 * |           |                                                | its expiration, whose balance can show it → overdue      |
 * | overdue   | the blocks are read; the account can pay again |                                                          |
 * | deferred  | it waits for a connection or for its account   | both are there → searching                               |
 * | unseen    | its result was told late or in a hidden page   | the user has had time to read it, or sends again → over; |
 * |           |                                                | another account → told again once its own one is back    |
 *
 * If its fate becomes known while another account is the current one, it is deferred.
 * Its record is removed once the user has had time to read the result, or a day after the expiration. From then on no page says that
 * it did not happen: the user may have paid the same since.
 */
type Phase = 'remote' | 'sent' | 'searching' | 'overdue' | 'deferred' | 'unseen'

interface Followed {
  readonly sent: SentTransaction
  readonly phase: Phase
}

/** Follows each transaction of the user until its fate is known, whichever page of the app has sent it. */
class Store extends BaseStore<{ readonly followed: readonly Followed[] }> {
  constructor() {
    // Includes transactions of other chains and accounts: a log-out removes all records, and this list restores them.
    super({ followed: sentTransactions.read().map(sent => ({ sent, phase: 'deferred' })) })
    AccountStore.onChanged(() => {
      closeResults()
      closeSentElsewhere()
      for (const { sent, phase } of this.getState().followed) {
        // The notice has just been closed, maybe unread. The record stays, so that the result can be told again.
        if (phase === 'unseen') this.#set(sent, undefined)
        // A log-out has removed the records, which the next start needs.
        else if (isOfUser(sent)) sentTransactions.add(sent)
      }
      this.resume()
    })
    sentTransactions.follow(() => this.#readChanges())
    // `#readChanges` would miss payments whose record has come and gone while this page slept.
    followPayments(closeDenials)
  }

  /** Whether an account must not pay now, because its previous transaction has no result yet. */
  isBusy(account = AccountStore.getState().currentAccount): boolean {
    return this.#phasesOf(account).some(phase => ['remote', 'sent', 'searching'].includes(phase))
  }

  /** Returns whether the blocks are searched for transactions of an account. "overdue": all these searches take too long. */
  searchOf(account: string | undefined): 'searching' | 'overdue' | undefined {
    const phases = this.#phasesOf(account)
    return (['searching', 'overdue'] as const).find(phase => phases.includes(phase))
  }

  #phasesOf(account: string | undefined): readonly Phase[] {
    return this.getState().followed.flatMap(({ sent, phase }) => (sent.account === account ? phase : []))
  }

  /**
   * Signs and sends a finalized transaction. Rejects if the node has refused it or it could not be sent. Resolves to "cancelled" if
   * no block has included it in time. `result` says what has happened once it is included.
   */
  async send(transaction: TransactionBuilder, result?: string): Promise<Outcome> {
    if (!transaction.signed) transaction.sign()
    const sent = {
      chain: chainNode()?.chain_id ?? '',
      account: AccountStore.getState().currentAccount,
      signatures: transaction.signatures.map(bytesToHex),
      referenceBlock: transaction.reference_block,
      expiration: transaction.expiration,
      result,
    }
    // Removes the records of earlier results, which the user has read by now. The next start could otherwise deny a payment that this
    // transaction repeats: `isRepetition` misses it if both have the same reference block.
    for (const other of this.getState().followed) if (other.phase === 'unseen') this.#forget(other.sent)
    sentTransactions.add(sent)
    announcePayment()
    closeResults()
    closeSentElsewhere()
    const answer = transaction.broadcast().then(
      ([{ block_num }]) => block_num,
      error => {
        if (error instanceof BroadcastError && error.fate === 'unknown') return undefined
        throw error
      },
    )
    return this.#follow(sent, answer)
  }

  /** Follows stored transactions that this page does not follow yet, and deferred ones. Does nothing without a node. */
  readonly resume = (): void => {
    for (const sent of sentTransactions.read()) {
      if (isHere(sent) && [undefined, 'deferred'].includes(this.#entryOf(sent)?.phase)) void this.#follow(sent)
    }
  }

  /** Called when another page has sent a transaction, or has learned the fate of one. */
  #readChanges(): void {
    void refreshReads()
    const stored = sentTransactions.read()
    for (const { sent, phase } of this.getState().followed) {
      const record = stored.find(other => isSame(other, sent))
      if (record) this.#replace(record)
      // The record is gone because another page has told the result. After a log-out, which removes all records, the entry stays.
      else if (isOfUser(sent)) {
        if (phase === 'remote' || phase === 'deferred') this.#set(sent, undefined)
        // This page still searches, and a change of the account stores the record again. Neither may lead to "did not happen".
        else this.#replace({ ...sent, isRepeated: true })
      }
      // The page that has told the result may be hidden, so this one tells it too.
      if (phase === 'remote' && record?.block) void this.#follow(record)
    }
    for (const sent of stored) {
      if (!isOfUser(sent) || this.#entryOf(sent)) continue
      this.#set(sent, isHere(sent) ? 'remote' : 'deferred')
      setTimeout(() => this.#entryOf(sent)?.phase === 'remote' && this.#follow(sent), LATE_MS)
    }
  }

  /** Resolves to the outcome. The node's `answer` is the block, or undefined if it was lost: then the blocks are searched. */
  #follow(sent: SentTransaction, answer = Promise.resolve(sent.block)): Promise<Outcome> {
    this.#set(sent, 'sent')
    return new Promise((resolve, reject) => {
      let timer: ReturnType<typeof setTimeout> | undefined
      const now = chainClock.baseSeconds()
      const isOld = now > sent.expiration + OVERDUE_MS / 1000
      // Only claims expire later, which the chain carries out once, and what earlier versions have sent while the phone's clock was fast.
      const until = Math.min(sent.expiration, now + OVERDUE_MS / 1000)
      const time = isOld ? OLD_OVERDUE_MS : OVERDUE_MS
      const wait = (ms: number) => {
        const due = Date.now() + ms
        timer = setTimeout(() => {
          // The phone was asleep, and the search did not run.
          if (Date.now() > due + LATE_MS) return wait(time)
          // A block can still include the transaction. If the user repeated it now, both could be carried out.
          if (!chainClock.isExpired(until)) return wait(LATE_MS)
          this.#set(sent, 'overdue')
          if (Date.now() / 1000 > sent.expiration + LOST_SECONDS) sentTransactions.remove(sent)
          resolve('unconfirmed')
        }, ms)
      }
      wait(time)
      this.#end(sent, answer)
        .finally(() => clearTimeout(timer))
        .then(resolve, reject)
    })
  }

  async #end(sent: SentTransaction, answer: Promise<number | undefined>): Promise<Outcome> {
    const fate = await this.#fateOf(sent, answer).catch((error: Error) => error)
    const block = fate instanceof Error ? undefined : fate
    // While a repetition may still succeed, "did not happen" would be wrong.
    if (block === undefined) await this.#repetitionsEnd(sent)
    if (!isOfUser(sent)) {
      this.#set(sent, 'deferred')
      return 'unconfirmed'
    }
    const phase = this.#entryOf(sent)?.phase
    // The caller shows a refusal, unless it has stopped waiting: after "overdue".
    if (fate instanceof Error && phase !== 'overdue') {
      // A hidden page keeps the record until the user has seen the refusal. Until then another page or the next start can say that the
      // transaction did not happen.
      if (globalThis.document?.hidden) this.#forgetOnceSeen(sent, block)
      else this.#forget(sent)
      throw fate
    }
    // The stored record, because the copy in `followed` lacks what other pages have told while this one slept.
    const record = sentTransactions.read().find(other => isSame(other, sent))
    const isNews = block !== undefined || (record !== undefined && !record.isRepeated)
    // Before its record is removed: other pages would otherwise say that the transactions which it repeats did not happen.
    if (isNews) this.#markRepeated(sent)
    const isLate = globalThis.document?.hidden || phase !== 'sent' || sent.block !== undefined
    if (isLate && record) this.#forgetOnceSeen(sent, block)
    else this.#forget(sent)
    if (block !== undefined) void refreshReads()
    if (isNews) tellResult(sent, block, isLate)
    return block === undefined ? 'cancelled' : 'included'
  }

  #forget(sent: SentTransaction): void {
    this.#set(sent, undefined)
    sentTransactions.remove(sent)
  }

  /** Removes the record once the user has had time to read the result. If the page is unloaded first, the next start tells it again. */
  #forgetOnceSeen(sent: SentTransaction, block: number | undefined): void {
    this.#set(sent, 'unseen')
    // With the block in the record, neither the next start nor another page has to search for the transaction.
    if (block !== undefined) sentTransactions.add({ ...sent, block })
    void pageSeen().then(() => this.#entryOf(sent)?.phase === 'unseen' && this.#forget(sent))
  }

  /** Marks the transactions that a later one repeats: the user knows its result. */
  #markRepeated(later: SentTransaction): void {
    // Includes transactions without a record, which a change of the account stores again.
    for (const { sent } of this.getState().followed) {
      if (isRepetition(later, sent)) this.#replace({ ...sent, isRepeated: true })
    }
    for (const sent of sentTransactions.read()) {
      if (isRepetition(later, sent)) sentTransactions.add({ ...sent, isRepeated: true })
    }
  }

  /** Waits until no repetition of a transaction is under way. */
  #repetitionsEnd(sent: SentTransaction): Promise<void> {
    return new Promise(resolve => {
      const check = () => {
        if (this.getState().followed.some(other => isRepetition(other.sent, sent))) return
        stop()
        resolve()
      }
      const stop = this.listen(check)
      check()
    })
  }

  /** Resolves to the transaction's block, or to undefined if none can include it any more. Rejects if it was refused or not sent. */
  async #fateOf(sent: SentTransaction, answer: Promise<number | undefined>): Promise<number | undefined> {
    const late = new Promise<undefined>(resolve => setTimeout(resolve, LATE_MS))
    const early = await Promise.race([answer, late])
    if (early !== undefined) return early
    this.#set(sent, 'searching')
    const search = new AbortController()
    const found = findInclusion(sent, search.signal)
    try {
      return await Promise.race([found, answer.then(block => block ?? found)])
    } finally {
      search.abort()
    }
  }

  #entryOf(sent: SentTransaction): Followed | undefined {
    return this.getState().followed.find(other => isSame(other.sent, sent))
  }

  #set(sent: SentTransaction, phase: Phase | undefined): void {
    const { followed } = this.getState()
    const others = followed.filter(other => !isSame(other.sent, sent))
    this.setState({ followed: phase ? [...others, { sent: this.#entryOf(sent)?.sent ?? sent, phase }] : others })
  }

  /** Replaces the record of a transaction that is followed. */
  #replace(sent: SentTransaction): void {
    const { followed } = this.getState()
    this.setState({ followed: followed.map(other => (isSame(other.sent, sent) ? { ...other, sent } : other)) })
  }
}
export const SentStore = new Store()

function isOfUser({ account }: SentTransaction): boolean {
  return account === AccountStore.getState().currentAccount
}

/** Whether this page can search for the transaction now, and tell its result. */
function isHere(sent: SentTransaction): boolean {
  return isOfUser(sent) && sent.chain === chainNode()?.chain_id
}
