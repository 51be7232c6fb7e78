import { type ChainNode, ConnectionError, chainNode, type FullAccount, NodeError } from '../ChainNode'
import { ALLOW_TOO_SHORT, ChainValidation } from '../ChainValidation'
import { timeStringToDate } from '../chainClock'
import type { Answer, ChainAccount, ChainObject, NodeAmount } from '../objects'
import { PAUSE_MS } from './ask'
import type { ChainCache } from './ChainCache'
import { fetchRecentHistory, readMissedOperations } from './history'

/** Maximum number of reads of an account that changes while it is read. */
const MAX_READS = 3

/** Returns an account with its balances, orders and proposals. `follow` subscribes to its changes. */
export function getAccount(cache: ChainCache, nameOrId: string, follow: boolean): Answer<ChainAccount> {
  if (ChainValidation.is_object_id(nameOrId)) return accountById(cache, nameOrId, follow)
  if (!ChainValidation.is_account_name(nameOrId, ALLOW_TOO_SHORT)) return null
  const id = cache.accountIds.get(nameOrId)
  if (typeof id === 'string') return accountById(cache, id, follow)
  // A free name may have been registered since, if the node does not report that.
  if (id !== null || !cache.owner.reportsNew) void readFullAccount(cache, nameOrId, follow)
  return id
}

function accountById(cache: ChainCache, id: string, follow: boolean): Answer<ChainAccount> {
  if (!id.startsWith('1.2.') || cache.objects.held(id) === null) return null
  const account = cache.account(id)
  readMissedOperations(cache, id)
  // An account that was read before the subscription may be out of date.
  const isCurrent = cache.reported.has(id) || cache.owner.subscription !== 'on'
  if (account && (isCurrent || !follow)) return account
  void readFullAccount(cache, id, follow)
  // If the node does not report all new objects, an account is read again after each of its operations. The known one stays meanwhile.
  return cache.owner.reportsNew ? undefined : account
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
  const { subscription, reportsNew } = cache.owner
  try {
    const full = await readCurrent(cache, key, node, follow)
    // An answer that comes before that to the subscription may be from before it. The first subscription may have been refused, and
    // replaced, since the request.
    const isSame = subscription !== 'none' && reportsNew === cache.owner.reportsNew
    const isReported = follow && isSame && cache.owner.subscription === 'on'
    if (full) keepFullAccount(cache, full, isReported)
    else keepAbsence(cache, key)
  } catch (error) {
    // Allows a read at once on the next connection.
    if (error instanceof ConnectionError) sentAt.delete(key)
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

/** Reads an account and stores all its objects. Returns undefined if it does not exist. */
async function readCurrent(
  cache: ChainCache,
  key: string,
  node: ChainNode,
  follow: boolean,
): Promise<FullAccount | undefined> {
  for (let reads = 1; ; reads += 1) {
    let isCurrent = true
    const answer = node.db_api().exec('get_full_accounts', [[key], follow])
    const [entry] = await cache.take(answer, ([entry], noticed) => {
      if (!entry) return []
      // Stores the notices of its new orders and coins while it is read again.
      cache.followed.accounts.add(entry[1].account.id)
      // The statistics change with each operation: after a notice of them this answer is out of date.
      isCurrent = reads === MAX_READS || !noticed.has(entry[1].statistics.id)
      return isCurrent ? recordsOf(cache, entry[1]) : []
    })
    if (isCurrent) return entry?.[1]
  }
}

/** Returns all objects of an account, the account itself last. */
function recordsOf(cache: ChainCache, full: FullAccount): readonly (ChainObject | undefined)[] {
  const { statistics, vesting_balances, votes, balances = [], limit_orders, call_orders, proposals } = full
  // Leaves out objects that a notice has removed since the request.
  const idsOf = (objects: readonly ChainObject[] = []): ReadonlySet<string> =>
    new Set(objects.map(({ id }) => id).filter(id => cache.objects.held(id) !== null))
  const account = {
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
  }
  return [vesting_balances, votes, balances, limit_orders, call_orders, proposals, statistics, account].flat()
}

function keepFullAccount(cache: ChainCache, full: FullAccount, isReported: boolean): void {
  const { account, statistics } = full
  const { id } = account
  if (isReported) {
    // After `MAX_READS` the answer may lack what the newest operation has brought.
    const isNewest = cache.objects.held(statistics.id)?.['most_recent_op'] === statistics['most_recent_op']
    if (cache.owner.reportsNew || isNewest) cache.reported.add(id)
    cache.follow(statistics.id)
    cache.followHoldings(id)
  }
  // A getter has caused this read.
  cache.unasked.delete(id)
  void fetchRecentHistory(cache, id)
  cache.owner.notifySubscribers()
}

export type MemberStatus = 'lifetime' | 'annual' | 'basic' | 'unknown'

/** Returns undefined while the account is not known. */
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
