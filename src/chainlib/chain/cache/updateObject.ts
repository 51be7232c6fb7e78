import { EmitterInstance } from '../events'
import type { ChainObject, SettleOrderRecord } from '../objects'
import type { ChainCache } from './ChainCache'
import { type Kind, kindOf } from './kinds'
import { merge, reuse } from './reuse'

/** Stores an object of a notice if it was requested or belongs to a followed account. Notices cover all accounts. */
export function noticeObject(cache: ChainCache, record: ChainObject): void {
  if (record.id) {
    if (isWanted(cache, kindOf(record.id), record)) updateObject(cache, record)
    return
  }
  console.info('object with no id:', record)
  if (isSettleOrder(record)) EmitterInstance().emit('settle-order-update', record)
}

/** Stores an object and updates the objects that refer to it. Returns the stored object. */
export function updateObject(cache: ChainCache, record: ChainObject, emit = true): ChainObject {
  const { id } = record
  const kind = kindOf(id)
  const prior = cache.objects.held(id) ?? undefined
  const complete = kind.complete ? kind.complete(record, cache) : record
  const stored = kind.merged && prior ? merge(prior, complete, kind.whole) : reuse(prior, complete)
  cache.objects.set(id, stored)

  if (emit && stored !== prior) kind.announce?.(record)
  // Reads a new object of an account once more, so that the node sends notices for it.
  if (kind.listedIn) addToAccount(cache, kind.listedIn, ownerOf(kind, record), id)
  kind.after?.(cache, stored, prior)
  return cache.objects.held(id) ?? stored
}

/** Removes an object that the chain has deleted. Returns the event to emit for it, if there is one. */
export function removeObject(cache: ChainCache, id: string): Kind['removedEvent'] {
  const kind = kindOf(id)
  const prior = cache.objects.held(id)
  if (prior && kind.listedIn) {
    const account = cache.account(ownerOf(kind, prior))
    if (account) removeFromAccount(cache, account.id, kind.listedIn, id)
  }
  if (id.startsWith('1.10.'))
    for (const account of cache.followed.accounts) removeFromAccount(cache, account, 'proposals', id)
  if (cache.objects.knows(id)) cache.objects.set(id, null)
  return kind.removedEvent
}

function isWanted(cache: ChainCache, kind: Kind, record: ChainObject): boolean {
  if (cache.objects.knows(record.id)) return true
  if (kind.owner && cache.followed.accounts.has(ownerOf(kind, record))) return true
  if (kind.followed && cache.followed[kind.followed].has(record.id)) return true
  return kind.isAskedFor?.(record, cache) ?? false
}

function ownerOf(kind: Kind, record: ChainObject): string {
  const owner = kind.owner && record[kind.owner]
  return typeof owner === 'string' ? owner : ''
}

function addToAccount(cache: ChainCache, set: 'orders' | 'call_orders', owner: string, id: string): void {
  const account = cache.account(owner)
  if (!account || account[set].has(id)) return
  cache.objects.set(owner, { ...account, [set]: new Set([...account[set], id]) })
  cache.followNew(id, owner)
}

function removeFromAccount(
  cache: ChainCache,
  owner: string,
  set: 'orders' | 'call_orders' | 'proposals',
  id: string,
): void {
  const account = cache.account(owner)
  if (!account?.[set].has(id)) return
  cache.objects.set(owner, { ...account, [set]: new Set([...account[set]].filter(held => held !== id)) })
}

function isSettleOrder(record: object): record is SettleOrderRecord {
  return 'balance' in record && 'owner' in record && 'settlement_date' in record
}
