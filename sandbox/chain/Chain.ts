import type { Clock, Socket, SocketPeer, Surroundings } from '../peers.ts'
import { chainTime } from './amounts.ts'
import { Calls } from './Calls.ts'
import { NodeConnection } from './connection.ts'
import { genesis } from './genesis.ts'
import { type Changes, Objects } from './Objects.ts'
import { chainId } from './seed.ts'
import { hash } from './signatures.ts'

const firstBlock = 33_180_000
const blockInterval = 3_000

/** An honest node with a chain of its own. */
export class Chain implements SocketPeer {
  readonly objects = new Objects()
  readonly calls: Calls

  readonly #clock: Clock
  readonly #seed: string
  readonly #connections = new Set<NodeConnection>()
  /** Ids of all blocks, from `firstBlock` on. */
  readonly #blocks: string[] = []
  #connected = 0
  #held = false
  #lag = 0
  #reportedId = chainId

  constructor({ clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#clock = clock
    this.#seed = seed
    this.calls = new Calls(clock)
    genesis(this.objects, clock.now())
    this.makeBlock()
    clock.every(blockInterval, () => {
      if (!this.#held) this.makeBlock()
    })
  }

  /** What the node answers when asked which chain it serves. */
  get reportedId(): string {
    return this.#reportedId
  }

  reportId(id = chainId): void {
    this.#reportedId = id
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

  makeBlock(): void {
    const draft = this.objects.draft()
    const number = firstBlock + this.#blocks.length
    const id = Buffer.concat([
      Buffer.from(number.toString(16).padStart(8, '0'), 'hex'),
      hash('ripemd160', `${this.#seed} ${number}`).subarray(0, 16),
    ]).toString('hex')
    this.#blocks.push(id)
    draft.put('2.1', {
      id: '2.1.0',
      head_block_number: number,
      head_block_id: id,
      time: chainTime(this.#clock.now() - this.#lag),
      current_witness: '1.6.1',
      next_maintenance_time: chainTime((Math.floor(this.#clock.now() / 3_600_000) + 1) * 3_600_000),
      last_irreversible_block_num: number - 15,
      recent_slots_filled: '340282366920938463463374607431768211455',
    })
    this.#report(draft.commit())
  }

  /** Blocks come by `makeBlock` alone until they are let go. */
  holdBlocks(held: boolean): void {
    this.#held = held
  }

  /** The head block is this much older than it should be, from the next block on. */
  lagBehind(ms: number): void {
    this.#lag = ms
  }

  /** For changes that come from no transaction. */
  change(by: (objects: Objects) => void): void {
    const draft = this.objects.draft()
    by(draft)
    this.#report(draft.commit())
  }

  #report(changes: Changes): void {
    for (const connection of this.#connections) connection.report(changes)
  }
}
