import type { ChainBlock, IncludedTransaction, WireTransaction } from '@chainlib/chain/ChainNode'
import type { Clock, Socket, SocketPeer, Surroundings } from '../peers.ts'
import { requireMs } from '../requireMs.ts'
import { chainTime, msOfTime } from './amounts.ts'
import { Blocks, blockInterval } from './Blocks.ts'
import { apply, check, type Transaction } from './broadcast.ts'
import { Calls } from './Calls.ts'
import { NodeConnection } from './connection.ts'
import type { Effect, Operation, Transfer } from './defineOperation.ts'
import { genesis } from './genesis.ts'
import { type Position, recordMatch, recordOperation } from './history.ts'
import { marketEvents } from './market/events.ts'
import { expireOrders } from './market/expireOrders.ts'
import type { Match } from './market/match.ts'
import { SimulatedTraders } from './market/SimulatedTraders.ts'
import { Trades } from './market/Trades.ts'
import type { NodeState } from './methods.ts'
import { type Changes, Objects } from './Objects.ts'
import { chainId } from './seed.ts'

/** A node that verifies transactions and makes the blocks itself. */
export class Chain implements SocketPeer {
  /** As of the head block. */
  readonly objects = new Objects()
  readonly calls: Calls
  readonly trades: Trades
  readonly simulatedTraders: SimulatedTraders

  readonly #clock: Clock
  readonly #connections = new Set<NodeConnection>()
  readonly #transferListeners = new Set<(transfer: Transfer) => void>()
  readonly #blocks: Blocks
  /** Ids of all transactions that were accepted. */
  readonly #known = new Set<string>()
  #pending: Transaction[] = []
  /** The objects after all pending transactions. */
  #pendingObjects: Objects
  #connectionCount = 0
  #isHeld = false
  /** Inclusion notices while they are held back. */
  #heldNotices: (() => void)[] | undefined
  #lag = 0
  /** By how many ms the nodes at some addresses misstate the head block's time. */
  readonly #misdated = new Map<string, number>()
  /** What the nodes at some addresses still know, while they are held. */
  readonly #heldNodes = new Map<string, NodeState>()
  #reportedId = chainId

  constructor({ clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#clock = clock
    this.#blocks = new Blocks(seed, clock.now())
    this.calls = new Calls(clock)
    this.simulatedTraders = new SimulatedTraders(this, { clock, seed })
    this.trades = new Trades(seed, clock.now())
    genesis(this.objects, clock.now(), seed)
    this.#pendingObjects = this.objects.draft()
    this.makeBlock()
    const makeRegularBlock = () => {
      if (!this.#isHeld) this.makeBlock()
    }
    clock.every(blockInterval, makeRegularBlock, { maySkip: true })
  }

  connect(socket: Socket, address: string): NodeConnection {
    // API numbers differ between connections.
    const connection = new NodeConnection(this, socket, address, 2 + 10 * this.#connectionCount)
    this.#connectionCount += 1
    this.#connections.add(connection)
    return connection
  }

  forget(connection: NodeConnection): void {
    this.#connections.delete(connection)
  }

  /** Accepts a signed transaction, or throws the reason. `included` is called once it is in a block. */
  broadcast(sent: unknown, included: (notice: IncludedTransaction) => void = () => {}): void {
    const isKnown = (id: string) => this.#known.has(id)
    const transaction = check(sent, { objects: this.#pendingObjects, blocks: this.#blocks, isKnown })
    const draft = this.#pendingObjects.draft()
    apply(draft, transaction.operations)
    draft.commit()
    this.#known.add(transaction.id)
    this.#pending.push({ ...transaction, included })
  }

  get pendingCount(): number {
    return this.#pending.length
  }

  /** For before the clock is put forward: the only block after that comes when these transactions have expired. */
  includePending(): void {
    if (!this.#isHeld && this.#pending.length > 0) this.makeBlock()
  }

  makeBlock(): void {
    const draft = this.objects.draft()
    const now = this.#clock.now()
    const { number, id } = this.#blocks.next(now)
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
    const notices: (() => void)[] = []
    const transactions: WireTransaction[] = []
    const effects: Effect[] = []
    for (const { id, wire, expiration, operations, included } of this.#pending.splice(0)) {
      if (msOfTime(expiration) <= msOfTime(time)) continue
      const position = { block_num: number, trx_in_block: transactions.length }
      const step = draft.draft()
      try {
        const results = include(step, operations, position)
        step.commit()
        effects.push(...results)
        const trx = { ...wire, operation_results: results.map(({ result }) => result) }
        transactions.push(trx)
        notices.push(() => included({ id, block_num: number, trx_num: position.trx_in_block, trx }))
      } catch {
        // Objects that a test has changed since can make it invalid.
      }
    }
    this.#blocks.add(number, { id, timestamp: time, transactions })
    const matches = effects.flatMap(effect => effect.matches)
    for (const match of matches) this.trades.add(match, msOfTime(time))
    this.#report(draft.commit(), matches)
    this.#pendingObjects = this.objects.draft()
    if (this.#heldNotices) this.#heldNotices.push(...notices)
    else for (const notify of notices) notify()
    for (const transfer of effects.flatMap(effect => effect.transfers))
      for (const listener of this.#transferListeners) listener(transfer)
  }

  /** Returns a block, undefined if there is none with this number. */
  blockAt(number: number): ChainBlock | undefined {
    return this.#blocks.get(number)
  }

  /** Calls `listener` with each transfer once it is in a block. */
  onTransfer(listener: (transfer: Transfer) => void): void {
    this.#transferListeners.add(listener)
  }

  /** While held, only `makeBlock` makes blocks. */
  holdBlocks(held: boolean): void {
    this.#isHeld = held
  }

  /** While held, senders are not notified of inclusions. */
  holdNotices(held: boolean): void {
    const notices = this.#heldNotices ?? []
    this.#heldNotices = held ? notices : undefined
    if (!held) for (const notify of notices) notify()
  }

  /** While held, the node at one address learns of no new block. It still answers, and passes transactions on. */
  holdNode(address: string, held: boolean): void {
    this.#heldNodes.delete(address)
    if (!held) return
    const { trades, reportedId } = this
    const objects = this.objects.copy()
    const last = objects.need('2.1', '2.1.0').head_block_number
    this.#heldNodes.set(address, {
      objects,
      trades,
      reportedId,
      blockAt: number => (number > last ? undefined : this.blockAt(number)),
      broadcast: sent => this.broadcast(sent),
    })
  }

  /** Returns what the node at an address works with. */
  nodeAt(address: string): NodeState {
    return this.#heldNodes.get(address) ?? this
  }

  /** Makes the head block's time lag by `ms` from now on. */
  lagBehind(ms: number): void {
    requireMs(ms)
    this.#lag = ms
    this.makeBlock()
  }

  /** Makes the node at one address name block times that are `ms` ahead. The blocks do not change. */
  misdate(address: string, ms: number): void {
    requireMs(ms)
    this.#misdated.set(address, ms)
  }

  misdatedBy(address: string): number {
    return this.#misdated.get(address) ?? 0
  }

  /** The chain id that the node reports to clients. */
  get reportedId(): string {
    return this.#reportedId
  }

  reportId(id = chainId): void {
    this.#reportedId = id
  }

  /** Changes objects without a transaction. */
  change(by: (objects: Objects) => void): void {
    const draft = this.objects.draft()
    by(draft)
    this.#report(draft.commit())
  }

  #report(changes: Changes, matches: readonly Match[] = []): void {
    const events = marketEvents(this.objects, changes, matches)
    for (const connection of this.#connections) {
      if (this.#heldNodes.has(connection.address)) continue
      connection.report(changes)
      connection.reportMarkets(events)
    }
  }
}

/** Applies the operations of a transaction and adds them to the history of the accounts involved. */
function include(
  objects: Objects,
  operations: readonly Operation[],
  transaction: Omit<Position, 'op_in_trx'>,
): readonly Effect[] {
  const effects = apply(objects, operations)
  for (const [index, { wire, accounts }] of operations.entries()) {
    const effect = effects[index]
    if (!effect) continue
    const position = { ...transaction, op_in_trx: index }
    recordOperation(objects, { wire, result: effect.result, accounts: accounts(effect.result) }, position)
    for (const match of effect.matches) recordMatch(objects, match, position)
  }
  return effects
}
