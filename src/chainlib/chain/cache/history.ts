import { chainNode } from '../ChainNode'
import type { ChainAccount } from '../objects'
import { ask, PAUSE_MS } from './ask'
import type { ChainCache } from './ChainCache'

/** Means no limit: as `stop` the oldest entry, as `start` the newest. */
const ANY_ENTRY = '1.11.0'
/** The most entries that a node returns at once. */
const PAGE = 100

/**
 * Adds new operations to the account's history. Calls during a read, and in the pause after a failed one, share its result and cause
 * one more read. Returns the cached account, also after a failure.
 */
export function fetchRecentHistory(
  cache: ChainCache,
  account: string,
  limit = PAGE,
): Promise<ChainAccount | undefined> {
  const out = cache.historyReads.get(account)
  if (out) {
    out.again = true
    return out.result
  }
  if (!cache.account(account)) return Promise.resolve(undefined)
  const read = { again: false, result: Promise.resolve<ChainAccount | undefined>(undefined) }
  cache.historyReads.set(account, read)
  read.result = readUntilQuiet(cache, account, limit, read)
  return read.result
}

/**
 * Called for each new operation of an account, and again after a failed read. Unless a getter has asked for the account since the
 * previous call, the next getter reads it: an exchange that the user has paid once can have operations in each block.
 */
export function noticeOperation(cache: ChainCache, account: string): void {
  const waits = cache.unasked.has(account)
  cache.unasked.set(account, waits)
  if (!waits) void fetchRecentHistory(cache, account)
}

/** Called by each getter of an account. */
export function readMissedOperations(cache: ChainCache, account: string): void {
  const hasMissed = cache.unasked.get(account)
  cache.unasked.delete(account)
  if (!hasMissed) return
  void fetchRecentHistory(cache, account)
  cache.followHoldings(account)
}

async function readUntilQuiet(cache: ChainCache, account: string, limit: number, read: { again: boolean }) {
  try {
    do {
      read.again = false
      await readNewer(cache, account, limit)
    } while (read.again)
    cache.historyReads.delete(account)
  } catch {
    // Without this pause each operation would cost a request.
    await new Promise(resolve => setTimeout(resolve, PAUSE_MS))
    cache.historyReads.delete(account)
    // Without a connection there is nothing to repeat: the next one has a new cache.
    if (chainNode()) {
      noticeOperation(cache, account)
      // Calls the getters of all accounts that are still needed.
      cache.owner.notifySubscribers()
    }
  }
  return cache.account(account)
}

async function readNewer(cache: ChainCache, account: string, limit: number): Promise<void> {
  const held = cache.account(account)?.history
  const newer = await ask('get_account_history', node =>
    node.history_api().exec('get_account_history', [account, held?.[0]?.id ?? ANY_ENTRY, limit, ANY_ENTRY]),
  )
  const current = cache.account(account)
  if (!current || (held && newer.length === 0)) return
  // After a full page there may be a gap before the older entries, so it replaces them.
  const history = newer.length < limit ? [...newer, ...(held ?? [])] : newer
  const hasOlderHistory = newer.length === limit || current.hasOlderHistory === true
  cache.objects.set(account, { ...current, history, hasOlderHistory })
  cache.owner.notifySubscribers()
}

/** Adds the next older page to the account's history. Throws if the node does not answer. */
export async function fetchOlderHistory(cache: ChainCache, account: string): Promise<void> {
  const oldest = cache.account(account)?.history?.at(-1)?.id
  if (!oldest) return
  const page = await ask('get_account_history', node =>
    node.history_api().exec('get_account_history', [account, ANY_ENTRY, PAGE, oldest]),
  )
  const current = cache.account(account)
  // Newer operations may have replaced the history.
  if (!current?.history || current.history.at(-1)?.id !== oldest) return
  const history = [...current.history, ...page.filter(({ id }) => id !== oldest)]
  cache.objects.set(account, { ...current, history, hasOlderHistory: page.length === PAGE })
  cache.owner.notifySubscribers()
}
