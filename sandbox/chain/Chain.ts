import type { IncludedTransaction } from '@chainlib/chain/ChainNode'
import type { Clock, Socket, SocketPeer, Surroundings } from '../peers.ts'
import { chainTime, msOfTime } from './amounts.ts'
import { BlockIds } from './BlockIds.ts'
import { apply, check, type Transaction } from './broadcast.ts'
import { Calls } from './Calls.ts'
import { NodeConnection } from './connection.ts'
import { genesis } from './genesis.ts'
import { remember, rememberMatch } from './history.ts'
import { Crowd } from './market/Crowd.ts'
import { expireOrders } from './market/expireOrders.ts'
import type { Match } from './market/match.ts'
import { marketNews } from './market/news.ts'
import { Trades } from './market/Trades.ts'
import { type Changes, Objects } from './Objects.ts'
import type { Transfer } from './row.ts'
import { chainId } from './seed.ts'

const blockInterval = 3_000
/** Who waits for a block need not wait for the next regular one. */
const patience = 400

/** An honest node with a chain of its own. */
export class Chain implements SocketPeer {
  /** As of the head block. */
  readonly objects = new Objects()
  readonly calls: Calls
  readonly trades: Trades
  readonly crowd: Crowd

  readonly #clock: Clock
  readonly #connections = new Set<NodeConnection>()
  readonly #transferListeners = new Set<(transfer: Transfer) => void>()
  readonly #blocks: BlockIds
  readonly #known = new Set<string>()
  #waiting: Transaction[] = []
  /** The objects as they will be once all that waits is in a block. */
  #ahead: Objects
  #connected = 0
  #isHeld = false
  #isHurried = false
  /** Inclusion notices, while they are held back. */
  #heldNotices: (() => void)[] | undefined
  #lag = 0
  #reportedId = chainId

  constructor({ clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#clock = clock
    this.#blocks = new BlockIds(seed)
    this.calls = new Calls(clock)
    this.crowd = new Crowd(this, { clock, seed })
    this.trades = new Trades(seed, clock.now())
    genesis(this.objects, clock.now(), seed)
    this.#ahead = this.objects.draft()
    this.makeBlock()
    const makeNext = () => {
      if (!this.#isHeld) this.makeBlock()
    }
    clock.every(blockInterval, makeNext, { maySkip: true })
  }

  connect(socket: Socket, address: string): NodeConnection {
    // No two sockets get the same API numbers.
    const connection = new NodeConnection(this, socket, address, 2 + 10 * this.#connected)
    this.#connected += 1
    this.#connections.add(connection)
    return connection
  }

  forget(connection: NodeConnection): void {
    this.#connections.delete(connection)
  }

  /** Takes a signed transaction or fails with the reason. `included` hears of its block. */
  broadcast(sent: unknown, included: (notice: IncludedTransaction) => void = () => {}): void {
    const isKnown = (id: string) => this.#known.has(id)
    const transaction = check(sent, { objects: this.#ahead, blocks: this.#blocks, isKnown })
    const draft = this.#ahead.draft()
    apply(draft, transaction.operations)
    draft.commit()
    this.#known.add(transaction.id)
    this.#waiting.push({ ...transaction, included })
    this.#hurry()
  }

  /** How many transactions the next block is to hold. */
  get waiting(): number {
    return this.#waiting.length
  }

  makeBlock(): void {
    const draft = this.objects.draft()
    const { number, id } = this.#blocks.add()
    const now = this.#clock.now()
    const time = chainTime(now - this.#lag)
    draft.put('2.1', {
      id: '2.1.0',
      head_block_number: number,
      head_block_id: id,
      time,
      current_witness: '1.6.1',
      next_maintenance_time: chainTime((Math.floor(now / 3_600_000) + 1) * 3_600_000),
      last_irreversible_block_num: number - 15,
      recent_slots_filled: '340282366920938463463374607431768211455',
    })
    expireOrders(draft)
    const news: (() => void)[] = []
    const matches: Match[] = []
    const transfers: Transfer[] = []
    for (const { id, wire, expiration, operations, included } of this.#waiting.splice(0)) {
      if (msOfTime(expiration) <= msOfTime(time)) continue
      const place = { block_num: number, trx_in_block: news.length }
      const step = draft.draft()
      try {
        const effects = apply(step, operations)
        for (const [at, operation] of operations.entries()) {
          const effect = effects[at]
          if (!effect) continue
          const { result } = effect
          const concerned = operation.concerned(result)
          remember(step, { wire: operation.wire, result, concerned }, { ...place, op_in_trx: at })
          for (const match of effect.matches) rememberMatch(step, match, { ...place, op_in_trx: at })
        }
        step.commit()
        matches.push(...effects.flatMap(effect => effect.matches))
        transfers.push(...effects.flatMap(effect => effect.transfers))
        const trx = { ...wire, operation_results: effects.map(({ result }) => result) }
        news.push(() => included({ id, block_num: number, trx_num: place.trx_in_block, trx }))
      } catch {
        // Something that a test has changed meanwhile keeps it out of the block.
      }
    }
    for (const match of matches) this.trades.add(match, msOfTime(time))
    this.#report(draft.commit(), matches)
    this.#ahead = this.objects.draft()
    if (this.#heldNotices) this.#heldNotices.push(...news)
    else for (const tell of news) tell()
    for (const transfer of transfers) for (const listener of this.#transferListeners) listener(transfer)
  }

  /** Calls `listener` with each transfer once it is in a block. */
  onTransfer(listener: (transfer: Transfer) => void): void {
    this.#transferListeners.add(listener)
  }

  /** Blocks come by `makeBlock` alone until they are let go. */
  holdBlocks(held: boolean): void {
    this.#isHeld = held
    if (!held && this.#waiting.length > 0) this.#hurry()
  }

  /** Senders don't hear of their transactions' blocks until they are let go. */
  holdNotices(held: boolean): void {
    const notices = this.#heldNotices ?? []
    this.#heldNotices = held ? notices : undefined
    if (!held) for (const tell of notices) tell()
  }

  /** From now on the head block is this much older than it should be. */
  lagBehind(ms: number): void {
    this.#lag = ms
    this.makeBlock()
  }

  /** What the node answers when asked which chain it serves. */
  get reportedId(): string {
    return this.#reportedId
  }

  reportId(id = chainId): void {
    this.#reportedId = id
  }

  /** For changes that come from no transaction. */
  change(by: (objects: Objects) => void): void {
    const draft = this.objects.draft()
    by(draft)
    this.#report(draft.commit())
  }

  #hurry(): void {
    if (this.#isHurried || this.#isHeld) return
    this.#isHurried = true
    this.#clock.after(patience, () => {
      this.#isHurried = false
      if (!this.#isHeld && this.#waiting.length > 0) this.makeBlock()
    })
  }

  #report(changes: Changes, matches: readonly Match[] = []): void {
    const news = marketNews(this.objects, changes, matches)
    for (const connection of this.#connections) {
      connection.report(changes)
      connection.reportMarkets(news)
    }
  }
}
