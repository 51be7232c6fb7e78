import { CONNECTING_MS, ConnectionError, chainNode, NodeError } from '../ChainNode'
import { ChainValidation } from '../ChainValidation'
import { chainClock } from '../chainClock'
import { EmitterInstance } from '../events'
import type { Answer, ChainAccount, ChainAsset, ChainObject, NodeAmount, ObjectOf } from '../objects'
import { accountBalance, getAccount, type MemberStatus, memberStatus } from './accounts'
import { ChainCache, type Subscription } from './ChainCache'
import { ClockError } from './ClockError'
import { readSeat, readWorkers, type Seat } from './elected'
import { fetchOlderHistory, fetchRecentHistory } from './history'
import { isAsset } from './kinds'
import { noticeObject, removeObject, updateObject } from './updateObject'

const HEAD = '2.1.0'
const FRESH_MS = 60_000
const RETRY_MS = 1000
const STALE_READINGS = 5

interface Waiter {
  resolve(): void
  reject(error: unknown): void
}

/**
 * The cache of chain objects. Getters return at once: the object, null if it does not exist, undefined while that is
 * unknown. They request missing objects; call them again when the subscribers are notified.
 */
class ObjectStore {
  subscription: Subscription = 'none'
  /** Whether the subscription covers all new objects of the chain. */
  reportsNew = true
  /** Error of the last start, if it failed. */
  subError: unknown
  dispatchFrequency = 40
  readonly #subscribers = new Set<() => void>()
  #dispatch: ReturnType<typeof setTimeout> | undefined
  #cache = new ChainCache(this)
  /** Number of the latest start. It replaces earlier ones, whose callers then wait for it. */
  #start = 0
  #waiting: Waiter[] = []

  /** Whether the node sends notices to this cache. */
  get subscribed(): boolean {
    return this.subscription === 'on'
  }

  /** Subscribes to the node's notices, by default also for all new objects. */
  init(subscribe_to_new = true): Promise<void> {
    if (this.subscribed) return Promise.resolve()
    return this.#waitFor(() => this.#waiting.length > 1 || this.#begin(subscribe_to_new))
  }

  /** Starts again on a new connection. `retries`: how often to read a head block again that is missing or too old. */
  resetCache(subscribe_to_new = true, retries = STALE_READINGS): Promise<void> {
    this.subscription = 'none'
    this.subError = undefined
    this.clearCache()
    chainClock.forgetHead()
    return this.#waitFor(() => this.#begin(subscribe_to_new, retries))
  }

  clearCache(): void {
    this.#cache.isOver = true
    this.#cache = new ChainCache(this)
    clearTimeout(this.#dispatch)
    this.#dispatch = undefined
  }

  #waitFor(begin: () => unknown): Promise<void> {
    return new Promise((resolve, reject) => {
      this.#waiting.push({ resolve, reject })
      begin()
    })
  }

  async #begin(all: boolean, retries = STALE_READINGS): Promise<void> {
    this.#start += 1
    const start = this.#start
    const isCurrent = () => start === this.#start
    try {
      await this.#subscribeToNode(all, retries, isCurrent)
      if (isCurrent()) for (const { resolve } of this.#waiting.splice(0)) resolve()
    } catch (error) {
      if (!isCurrent()) return
      console.warn('Error: ', error)
      this.subscription = 'none'
      this.subError = error
      this.notifySubscribers()
      for (const { reject } of this.#waiting.splice(0)) reject(error)
    }
  }

  async #subscribeToNode(all: boolean, retries: number, isCurrent: () => boolean): Promise<void> {
    const db = chainNode()?.db_api()
    if (!db) throw new Error('Api not found, please initialize the api instance before calling the ChainStore')
    const onNotice = (data: Parameters<ObjectStore['onUpdate']>[0]) => {
      if (isCurrent() && this.subscription !== 'none') this.onUpdate(data)
    }
    this.reportsNew = all
    const readHead = () => db.exec('get_objects', [[HEAD]], CONNECTING_MS)
    const confirmed = db.exec('set_subscribe_callback', [onNotice, all], CONNECTING_MS)
    confirmed.catch(() => undefined)
    // After the subscription: the node then sends a notice of each new block.
    let reading = readHead()
    this.subscription = 'sent'
    // What the screen shows can be read now.
    this.notifySubscribers()

    for (let left = retries; ; left -= 1) {
      const [head] = await reading
      if (!isCurrent()) return
      if (isNew(head)) break
      // The notices of such a node are ignored.
      this.subscription = 'none'
      this.notifySubscribers()
      if (left <= 0) {
        if (head?.['time']) throw new ClockError('ChainStore sync error, please check your system clock')
        throw new ConnectionError('The node does not know its newest block')
      }
      console.info('not yet synced, retrying in 1s')
      await new Promise(resolve => setTimeout(resolve, RETRY_MS))
      if (!isCurrent()) return
      reading = readHead()
    }
    try {
      await confirmed
    } catch (error) {
      if (!isCurrent() || !all || !(error instanceof NodeError)) throw error
      // Some nodes do not report all new objects of the chain. Accounts are then read again after each of their operations. The head
      // block is read again: the node reports only what is read after the subscription.
      return this.#subscribeToNode(false, retries, isCurrent)
    }
    if (isCurrent()) this.#subscribedToNode()
  }

  #subscribedToNode(): void {
    console.info('synced and subscribed, chainstore ready')
    this.subscription = 'on'
    this.subError = undefined
    // The node sends no notices for what it has read before the subscription.
    for (const [id, object] of this.#cache.objects.all()) if (object) this.#cache.follow(id)
    this.notifySubscribers()
  }

  setDispatchFrequency(freq: number): void {
    this.dispatchFrequency = freq
  }

  /** Calls the callback once after several quick changes. Returns a function that unsubscribes it. */
  subscribe(callback: () => void): () => void {
    if (this.#subscribers.has(callback)) console.error('Subscribe callback already exists', callback)
    this.#subscribers.add(callback)
    return () => this.unsubscribe(callback)
  }

  unsubscribe(callback: () => void): void {
    if (!this.#subscribers.delete(callback)) console.error('Unsubscribe callback does not exists', callback)
  }

  notifySubscribers(): void {
    this.#dispatch ??= setTimeout(() => {
      this.#dispatch = undefined
      for (const callback of this.#subscribers) {
        try {
          callback()
        } catch (error) {
          console.error('subscriber of the chain cache', error)
        }
      }
    }, this.dispatchFrequency)
  }

  /** Handles a notice of the node: changed records, and ids of removed ones. */
  onUpdate(updated_objects: readonly (readonly (ChainObject | string)[])[]): void {
    const removed = { 'cancel-order': [] as string[], 'close-call': [] as string[] }
    for (const entry of updated_objects.flat()) {
      try {
        if (typeof entry !== 'string') {
          this.#cache.notice(entry.id)
          noticeObject(this.#cache, entry)
        } else if (ChainValidation.is_object_id(entry)) {
          this.#cache.notice(entry)
          const event = removeObject(this.#cache, entry)
          if (event) removed[event].push(entry)
        }
      } catch (error) {
        console.error('An entry of a notice could not be read', entry, error)
      }
    }
    for (const event of ['cancel-order', 'close-call'] as const) {
      if (removed[event].length > 0) EmitterInstance().emit(event, removed[event])
    }
    this.notifySubscribers()
  }

  /** Stores a record that was read elsewhere. */
  _updateObject(object: ChainObject, notify_subscribers = false, emit = true): ChainObject {
    const stored = updateObject(this.#cache, object, emit)
    if (notify_subscribers) this.notifySubscribers()
    return stored
  }

  /**
   * Without a connection, requests a missing object only with `force`. Needs no subscription: on a phone with a wrong clock there is
   * none, and a balance without its assets would lack coins.
   */
  getObject<Id extends string>(
    id: Id,
    force?: boolean,
    autosubscribe?: boolean,
    no_full_account?: boolean,
  ): Answer<ObjectOf<Id>>
  getObject(id: string, force = false, autosubscribe = true, no_full_account = false): Answer<ChainObject> {
    if (!ChainValidation.is_object_id(id)) throw new Error(`argument is not an object id: ${JSON.stringify(id)}`)
    const isWhole = id.startsWith('1.2.') && !no_full_account
    if (!force && !chainNode()) {
      const held = this.#cache.objects.held(id)
      return isWhole ? held && this.#cache.account(id) : held
    }
    return isWhole ? getAccount(this.#cache, id, autosubscribe) : this.#cache.objects.get(id)
  }

  /** Calls `getObject` for one id or for each id of a list. */
  fetchObject(id: string, force?: boolean, autosubscribe?: boolean, no_full_account?: boolean): Answer<ChainObject>
  fetchObject(
    ids: readonly string[],
    force?: boolean,
    autosubscribe?: boolean,
    no_full_account?: boolean,
  ): readonly Answer<ChainObject>[]
  fetchObject(id: string | readonly string[], ...flags: readonly [boolean?, boolean?, boolean?]): unknown {
    return typeof id === 'string' ? this.getObject(id, ...flags) : id.map(one => this.getObject(one, ...flags))
  }

  /** The same as `getAccount`. */
  fetchFullAccount(name_or_id: string, autosubscribe = true): Answer<ChainAccount> {
    return this.getAccount(name_or_id, autosubscribe)
  }

  /** Stores notices for this account, witness or committee member from now on. */
  _subTo(type: keyof ChainCache['followed'], id: string): void {
    this.#cache.followed[type].add(id)
  }

  _isSubbedTo(type: keyof ChainCache['followed'], id: string): boolean {
    return this.#cache.followed[type].has(id)
  }

  unSubFrom(type: keyof ChainCache['followed'], id: string): void {
    this.#cache.followed[type].delete(id)
    this.clearObjectCache(id)
  }

  /** Removes an object, so that the next getter reads it again. */
  clearObjectCache(id: string): void {
    this.#cache.objects.forget(id)
  }

  /** Returns an account with its balances, orders and proposals. `autosubscribe` keeps it up to date. */
  getAccount(account: string | { readonly id: string } | null | undefined, autosubscribe = true): Answer<ChainAccount> {
    if (!account) return null
    return getAccount(this.#cache, typeof account === 'string' ? account : account.id, autosubscribe)
  }

  /** Of an account returns only the object itself, which is cheaper than `getAccount`. */
  getObjectAlone(id: string): Answer<ChainObject> {
    const [force, autosubscribe, no_full_account] = [false, false, true]
    return this.getObject(id, force, autosubscribe, no_full_account)
  }

  getAccountName(id: string): Answer<string> {
    const account = this.getObjectAlone(id)
    return account && (typeof account['name'] === 'string' ? account['name'] : null)
  }

  /** Returns a market-issued asset only when its price feed is known. */
  getAsset(id_or_symbol: string): Answer<ChainAsset> {
    if (!id_or_symbol) return null
    const id = ChainValidation.is_object_id(id_or_symbol) ? id_or_symbol : this.#cache.assetIds.get(id_or_symbol)
    const asset = id && this.getObject(id)
    if (!asset) return asset === '' ? null : asset
    if (!isAsset(asset)) return null
    const { bitasset, bitasset_data_id } = asset
    const waits = bitasset_data_id && !bitasset?.current_feed && this.#cache.objects.get(bitasset_data_id) !== null
    return waits ? undefined : asset
  }

  /** Adds new operations to the account's history, and returns the account. */
  fetchRecentHistory(account: string | { readonly id: string }, limit = 100): Promise<ChainAccount | undefined> {
    return fetchRecentHistory(this.#cache, typeof account === 'string' ? account : account.id, limit)
  }

  /** Adds the next older operations to the account's history. Throws if the node does not answer. */
  fetchOlderHistory(account_id: string): Promise<void> {
    return fetchOlderHistory(this.#cache, account_id)
  }

  getAccountMemberStatus(account: Answer<ChainAccount>): MemberStatus | undefined {
    return memberStatus(account)
  }

  getAccountBalance(account: ChainAccount, asset_type: string): NodeAmount {
    return accountBalance(this.#cache, account, asset_type)
  }

  /** Returns ids of the accounts that a public key may sign for. */
  getAccountRefsOfKey(key: string): Answer<ReadonlySet<string>> {
    return this.#cache.accountsOfKey.get(key)
  }

  /** Makes the next `getAccountRefsOfKey` ask the node again. */
  forgetAccountRefsOfKey(key: string): void {
    this.#cache.accountsOfKey.forget(key)
  }

  /** All known results of `getAccountRefsOfKey`. Each change creates a new map. */
  get account_ids_by_key(): ReadonlyMap<string, ReadonlySet<string> | null> {
    return this.#cache.accountsOfKey.all()
  }

  /** Returns ids of the accounts that an account may sign for. */
  getAccountRefsOfAccount(account_id: string): Answer<ReadonlySet<string>> {
    return this.#cache.accountsOfAccount.get(account_id)
  }

  /** Returns ids of the balance objects that an address may claim. */
  getBalanceObjects(address: string): Answer<ReadonlySet<string>> {
    return this.#cache.balanceObjects.get(address)
  }

  getWitnessById(account_id: string): Answer<ChainObject> {
    return this.#objectBehind(this.#cache.witnessIds.get(account_id))
  }

  getCommitteeMemberById(account_id: string): Answer<ChainObject> {
    return this.#objectBehind(this.#cache.committeeIds.get(account_id))
  }

  fetchWitnessByAccount(account_id: string): Promise<ChainObject | null> {
    return this.#fetchSeat('witnesses', account_id)
  }

  fetchCommitteeMemberByAccount(account_id: string): Promise<ChainObject | null> {
    return this.#fetchSeat('committee', account_id)
  }

  async fetchAllWorkers(): Promise<readonly ChainObject[]> {
    const workers = await readWorkers(this.#cache)
    this.notifySubscribers()
    return workers
  }

  /** Returns the witness, committee member or worker of each vote id. */
  getObjectsByVoteIds(vote_ids: readonly string[]): readonly Answer<ChainObject>[] {
    return vote_ids.map(vote => this.#objectBehind(this.#cache.voteTargets.get(vote)))
  }

  /** Sends no request for an unknown vote id. */
  getObjectByVoteID(vote_id: string): Answer<ChainObject> {
    return this.#objectBehind(this.#cache.voteTargets.held(vote_id))
  }

  getHeadBlockDate(): Date {
    return chainClock.headDate()
  }

  /** Returns local time minus chain time, in ms. */
  getEstimatedChainTimeOffset(): number {
    return chainClock.offset()
  }

  #objectBehind(id: Answer<string>): Answer<ChainObject> {
    if (id === null || id === undefined) return id
    return this.getObject(id)
  }

  async #fetchSeat(seat: Seat, account: string): Promise<ChainObject | null> {
    const record = await readSeat(this.#cache, seat, account)
    if (!record) this.#cache[seat === 'witnesses' ? 'witnessIds' : 'committeeIds'].set(account, null)
    this.notifySubscribers()
    return record
  }
}

/** Learns the chain's time from the record of the head block. Returns whether it is the current time. */
function isNew(head: ChainObject | null | undefined): boolean {
  const time = head?.['time']
  if (typeof time !== 'string') return false
  chainClock.headSeen(time)
  chainClock.sampleOffset()
  return Date.now() - chainClock.headDate().getTime() < FRESH_MS
}

export const ChainStore = new ObjectStore()
