import { chainNode } from '../ChainNode'
import type { ChainAccount, ChainObject } from '../objects'
import { ask, PAUSE_MS } from './ask'
import { batched } from './batched'
import { readSeat, readVotes } from './elected'
import { kindOf } from './kinds'
import { Lookup } from './Lookup'
import { MAX_KEYS, readAccountReferences, readBalanceObjects, readKeyReferences } from './references'
import { removeObject, updateObject } from './updateObject'

/**
 * Whether the node sends notices for the objects that it is asked for.
 * "none": No. There is no connection, or the node's newest block is old.
 * "sent": The subscription is on its way. The node answers in order: it will send them for all that is read from now on.
 * "on": Yes, and its newest block is new. What was known before has been read again.
 */
export type Subscription = 'none' | 'sent' | 'on'

export interface CacheOwner {
  readonly subscription: Subscription
  readonly reportsNew: boolean
  notifySubscribers(): void
}

/**
 * The cached data. `ChainStore` clears it by creating a new `ChainCache`; late answers then go to the old one, which is
 * no longer read.
 */
export class ChainCache {
  readonly owner: CacheOwner
  readonly objects: Lookup<ChainObject>
  /** Account ids by name. Null if the name is free. */
  readonly accountIds = new Map<string, string | null>()
  /** Asset ids by symbol. */
  readonly assetIds: Lookup<string>
  readonly accountsOfKey: Lookup<ReadonlySet<string>>
  readonly accountsOfAccount: Lookup<ReadonlySet<string>>
  /** Ids of balance objects by address. */
  readonly balanceObjects: Lookup<ReadonlySet<string>>
  /** Witness ids by account id. */
  readonly witnessIds: Lookup<string>
  readonly committeeIds: Lookup<string>
  /** Ids of witnesses, committee members and workers by vote id. */
  readonly voteTargets: Lookup<string>
  /** Accounts, witnesses and committee members whose notices are stored without a request. */
  readonly followed = {
    accounts: new Set<string>(),
    witnesses: new Set<string>(),
    committee: new Set<string>(),
  }
  /** Accounts that the node sends notices for. */
  readonly reported = new Set<string>()
  readonly fullReads = { out: new Set<string>(), sentAt: new Map<string, number>() }
  readonly historyReads = new Map<string, { again: boolean; result: Promise<ChainAccount | undefined> }>()
  /** Accounts that no getter has asked for since their latest operation, and whether their history lacks it. */
  readonly unasked = new Map<string, boolean>()
  /** Ids of market-issued assets by the id of their feed data, which may not name the asset. */
  readonly assetOfData = new Map<string, string>()
  /** For each pending read: ids of the objects that notices have changed since it was sent. */
  readonly #noticed = new Set<Set<string>>()
  readonly #readAgain = batched((ids: readonly string[]) => this.#refresh(ids))
  /** Ids of the objects that `follow` has failed to read, and will soon try again. */
  readonly #failed = new Set<string>()
  /** Whether another cache has replaced this one. */
  isOver = false

  constructor(owner: CacheOwner) {
    this.owner = owner
    const changed = () => owner.notifySubscribers()
    this.objects = new Lookup(id => this.#readObject(id), changed)
    this.assetIds = new Lookup(symbol => this.#readAsset(symbol), changed)
    const readKey = batched(readKeyReferences, MAX_KEYS)
    this.accountsOfKey = new Lookup(key => readKey(key).then(ids => ids ?? null), changed)
    this.accountsOfAccount = new Lookup(readAccountReferences, changed)
    this.balanceObjects = new Lookup(address => readBalanceObjects(this, address), changed)
    this.witnessIds = new Lookup(account => readSeat(this, 'witnesses', account).then(idOf), changed)
    this.committeeIds = new Lookup(account => readSeat(this, 'committee', account).then(idOf), changed)
    const readVote = batched(votes => readVotes(this, votes))
    this.voteTargets = new Lookup(vote => readVote(vote).then(idOf), changed)
  }

  /** Returns an account that was read with its balances, orders and proposals. */
  account(id: string): ChainAccount | undefined {
    const account = this.objects.held(id)
    return account && isFullAccount(account) ? account : undefined
  }

  /** Must be called for each object of a notice. */
  notice(id: string): void {
    for (const noticed of this.#noticed) noticed.add(id)
  }

  /**
   * Waits for an answer and stores what `entriesOf` returns for it: records, and ids of objects that do not exist any
   * more. Skips objects that a notice has changed since the request: their cached state is newer.
   */
  async take<Result>(
    answer: Promise<Result>,
    entriesOf: (result: Result, noticed: ReadonlySet<string>) => readonly (ChainObject | string | null | undefined)[],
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
      // An account in the answer may lack the orders and coins that notices have brought since the request.
      for (const id of noticed) {
        const object = this.objects.held(id)
        if (object && kindOf(id).owner) updateObject(this, object)
      }
      return result
    } finally {
      this.#noticed.delete(noticed)
    }
  }

  /** Reads an object again, so that the node sends notices for it. Repeats this until it succeeds, because no getter would. */
  follow(id: string): void {
    this.#readAgain(id).catch(() => {
      if (this.#failed.size === 0) setTimeout(() => this.#followFailed(), PAUSE_MS)
      this.#failed.add(id)
    })
  }

  /** Follows a new coin or order. `readMissedOperations` follows those of an account that no getter asks for. */
  followNew(id: string, account: string): void {
    if (!this.unasked.get(account)) this.follow(id)
  }

  followHoldings(account: string): void {
    const { balances = {}, orders = [], call_orders = [], proposals = [] } = this.account(account) ?? {}
    for (const id of [...Object.values(balances), ...orders, ...call_orders, ...proposals]) this.follow(id)
  }

  /** Sends one request for all objects that have failed. */
  #followFailed(): void {
    const ids = [...this.#failed]
    this.#failed.clear()
    // The next connection has a new cache.
    if (this.isOver || !chainNode()) return
    for (const id of ids) this.follow(id)
  }

  async #refresh(ids: readonly string[]): Promise<readonly (ChainObject | null)[]> {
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
    // The node sends notices only for objects that are read by id.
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
