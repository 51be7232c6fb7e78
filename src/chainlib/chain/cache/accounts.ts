import { chainNode, type FullAccount, NodeError } from '../ChainNode'
import { ChainValidation } from '../ChainValidation'
import { timeStringToDate } from '../chainClock'
import type { Answer, ChainAccount, ChainObject, NodeAmount } from '../objects'
import type { ChainCache } from './ChainCache'
import { fetchRecentHistory } from './history'
import { updateObject } from './updateObject'

/** Redraws that ask for the same account leave the node this long in peace. */
const PAUSE_MS = 5000

/** An account with all that hangs on it. `follow` also asks the node to report its changes. */
export function getAccount(cache: ChainCache, nameOrId: string, follow: boolean): Answer<ChainAccount> {
  if (ChainValidation.is_object_id(nameOrId)) return accountById(cache, nameOrId, follow)
  if (!ChainValidation.is_account_name(nameOrId, true)) return null
  const id = cache.accountIds.get(nameOrId)
  if (id) return accountById(cache, id, follow)
  if (id === null) return null
  void readFullAccount(cache, nameOrId, follow)
  return undefined
}

function accountById(cache: ChainCache, id: string, follow: boolean): Answer<ChainAccount> {
  if (!id.startsWith('1.2.') || cache.objects.held(id) === null) return null
  const account = cache.account(id)
  // One that was read before the node reported changes may be out of date by now.
  const isCurrent = cache.reported.has(id) || !cache.owner.subscribed
  if (account && (isCurrent || !follow)) return account
  void readFullAccount(cache, id, follow)
  return undefined
}

async function readFullAccount(cache: ChainCache, key: string, follow: boolean): Promise<void> {
  const { out, sentAt } = cache.fullReads
  const node = chainNode()
  const request = `${key} ${follow}`
  if (!node || out.has(request)) return
  const isKnown = cache.account(key) !== undefined
  if (!isKnown && Date.now() - (sentAt.get(key) ?? Number.NEGATIVE_INFINITY) <= PAUSE_MS) return

  out.add(request)
  sentAt.set(key, Date.now())
  const isReported = follow && cache.owner.subscribed
  try {
    const [entry] = await node.db_api().exec('get_full_accounts', [[key], follow])
    if (entry) keepFullAccount(cache, entry[1], isReported)
    else keepAbsence(cache, key)
  } catch (error) {
    if (error instanceof NodeError && error.message === 'Assert Exception: account: no such account') {
      keepAbsence(cache, key)
    } else {
      console.warn('get_full_accounts', error)
    }
  } finally {
    out.delete(request)
  }
}

function keepAbsence(cache: ChainCache, key: string): void {
  if (ChainValidation.is_object_id(key)) cache.objects.set(key, null)
  else cache.accountIds.set(key, null)
  cache.owner.notifySubscribers()
}

function keepFullAccount(cache: ChainCache, full: FullAccount, isReported: boolean): void {
  const { id } = full.account
  cache.followed.accounts.add(id)
  if (isReported) cache.reported.add(id)

  const { vesting_balances, votes, balances, limit_orders, call_orders, proposals } = full
  const dependents = [balances, limit_orders, call_orders, proposals].flat()
  for (const object of [vesting_balances, votes, dependents].flat()) updateObject(cache, object)
  if (isReported) for (const object of dependents) cache.follow(object.id)

  updateObject(cache, full.statistics)
  updateObject(cache, {
    ...full.account,
    referrer_name: full.referrer_name,
    registrar_name: full.registrar_name,
    lifetime_referrer_name: full.lifetime_referrer_name,
    assets: full.assets ?? [],
    vesting_balances: idsOf(vesting_balances),
    balances: Object.fromEntries(balances.map(balance => [balance.asset_type, balance.id])),
    orders: idsOf(limit_orders),
    call_orders: idsOf(call_orders),
    proposals: idsOf(proposals),
  })
  void fetchRecentHistory(cache, id)
  cache.owner.notifySubscribers()
}

function idsOf(objects: readonly ChainObject[]): ReadonlySet<string> {
  return new Set(objects.map(object => object.id))
}

export type MemberStatus = 'lifetime' | 'annual' | 'basic' | 'unknown'

/** Undefined while nobody knows yet. */
export function memberStatus(account: Answer<ChainAccount>): MemberStatus | undefined {
  if (!account) return account === null ? 'unknown' : undefined
  if (account.lifetime_referrer === account.id) return 'lifetime'
  return timeStringToDate(account.membership_expiration_date).getTime() < Date.now() ? 'basic' : 'annual'
}

export function accountBalance(cache: ChainCache, account: ChainAccount, assetId: string): NodeAmount {
  const id = Object.hasOwn(account.balances, assetId) ? account.balances[assetId] : undefined
  const amount = id && cache.objects.held(id)?.['balance']
  return typeof amount === 'number' || typeof amount === 'string' ? amount : 0
}
