import type { ChainAccount, ChainObject } from '../objects'
import { ask } from './ask'
import { batched } from './batched'
import { readSeat, readVotes } from './elected'
import { Lookup } from './Lookup'
import { readAccountReferences, readBalanceObjects, readKeyReferences } from './references'
import { removeObject, updateObject } from './updateObject'

export interface CacheOwner {
  /** Whether the node reports changes of what is read from now on. */
  readonly subscribed: boolean
  notifySubscribers(): void
}

/**
 * Everything that is known until the next clearing. Answers that arrive after it are stored in the old object, which is
 * no longer read.
 */
export class ChainCache {
  readonly owner: CacheOwner
  readonly objects: Lookup<ChainObject>
  /** By name. Null: the name is free. */
  readonly accountIds = new Map<string, string | null>()
  /** By symbol. */
  readonly assetIds: Lookup<string>
  readonly accountsOfKey: Lookup<ReadonlySet<string>>
  readonly accountsOfAccount: Lookup<ReadonlySet<string>>
  /** By address. */
  readonly balanceObjects: Lookup<ReadonlySet<string>>
  /** By account. */
  readonly witnessIds: Lookup<string>
  readonly committeeIds: Lookup<string>
  /** What a vote is for. */
  readonly voteTargets: Lookup<string>
  /** Accounts whose objects are kept, although they were not requested one by one. */
  readonly followed = {
    accounts: new Set<string>(),
    witnesses: new Set<string>(),
    committee: new Set<string>(),
  }
  /** Accounts that the node has been asked to report on. */
  readonly reported = new Set<string>()
  readonly fullReads = { out: new Set<string>(), sentAt: new Map<string, number>() }
  readonly historyReads = new Map<string, { again: boolean; result: Promise<ChainAccount | undefined> }>()
  /** Market-issued assets by the id of their feed's data, which may lack the way back. */
  readonly assetOfData = new Map<string, string>()
  /** For each read in flight, the objects that notices have named since it was sent. */
  readonly #noticed = new Set<Set<string>>()
  /** Reads an object again, only so that the node reports its changes. */
  readonly follow: (id: string) => void

  constructor(owner: CacheOwner) {
    this.owner = owner
    const changed = () => owner.notifySubscribers()
    this.objects = new Lookup(id => this.#readObject(id), changed)
    this.assetIds = new Lookup(symbol => this.#readAsset(symbol), changed)
    this.accountsOfKey = new Lookup(readKeyReferences, changed)
    this.accountsOfAccount = new Lookup(readAccountReferences, changed)
    this.balanceObjects = new Lookup(address => readBalanceObjects(this, address), changed)
    this.witnessIds = new Lookup(account => readSeat(this, 'witnesses', account).then(idOf), changed)
    this.committeeIds = new Lookup(account => readSeat(this, 'committee', account).then(idOf), changed)
    const readVote = batched(votes => readVotes(this, votes))
    this.voteTargets = new Lookup(vote => readVote(vote).then(idOf), changed)
    const readAgain = batched(ids => this.refresh(ids))
    this.follow = id => void readAgain(id).catch(() => undefined)
  }

  /** One that has been read with all that hangs on it. */
  account(id: string): ChainAccount | undefined {
    const account = this.objects.held(id)
    return account && isFullAccount(account) ? account : undefined
  }

  /** To be called for each object of a notice. */
  notice(id: string): void {
    for (const noticed of this.#noticed) noticed.add(id)
  }

  /**
   * Waits for the answer to a read and stores the objects that `entriesOf` finds in it: records, and ids of objects that the
   * chain does not have any more. An object that a notice has changed since the read was sent keeps its newer state.
   */
  async take<Result>(
    answer: Promise<Result>,
    entriesOf: (result: Result, noticed: ReadonlySet<string>) => readonly (ChainObject | string | null)[],
  ): Promise<Result> {
    const noticed = new Set<string>()
    this.#noticed.add(noticed)
    try {
      const result = await answer
      for (const entry of entriesOf(result, noticed)) {
        const id = typeof entry === 'string' ? entry : entry?.id
        if (!id || (noticed.has(id) && this.objects.held(id) !== undefined)) continue
        if (typeof entry === 'string') removeObject(this, entry)
        else if (entry) updateObject(this, entry)
      }
      return result
    } finally {
      this.#noticed.delete(noticed)
    }
  }

  async refresh(ids: readonly string[]): Promise<readonly (ChainObject | null)[]> {
    const answer = ask('get_objects', node => node.db_api().exec('get_objects', [ids]))
    const records = await this.take(answer, records => records.map((record, place) => record ?? ids[place] ?? null))
    this.owner.notifySubscribers()
    return records
  }

  async #readObject(id: string): Promise<ChainObject | null> {
    const answer = ask('!!! Chain API error', node => node.db_api().exec('get_objects', [[id]]))
    const [record = null] = await this.take(answer, records => records)
    return record && (this.objects.held(id) ?? record)
  }

  async #readAsset(symbol: string): Promise<string | null> {
    const answer = ask('Error: ', node => node.db_api().exec('lookup_asset_symbols', [[symbol]]))
    const [record] = await this.take(answer, records => records)
    if (!record) return null
    // The node reports changes of what is read by id.
    this.follow(record.id)
    return record.id
  }
}

function isFullAccount(object: ChainObject): object is ChainAccount {
  return 'name' in object && 'balances' in object
}

function idOf(object: ChainObject | null | undefined): string | null {
  return object?.id ?? null
}
