import { ANSWER_MS, type ChainNode, requireNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { HistoryEntry } from '@chainlib/chain/objects'
import * as v from 'valibot'

/** Whose keys an account has: those of its user alone, others beside them, or only others. */
export type Owners = 'user' | 'shared' | 'others'

/** Whether the user has this key. */
export type IsOwn = (publicKey: string) => boolean

const authority = v.object({
  weight_threshold: v.number(),
  key_auths: v.array(v.tuple([v.string(), v.number()])),
  account_auths: v.array(v.unknown()),
  address_auths: v.array(v.unknown()),
})
/** What an account and the operation that has created it have in common. */
const rightsSchema = v.object({ owner: authority, active: authority, options: v.object({ memo_key: v.string() }) })
type Rights = v.InferOutput<typeof rightsSchema>

/** The time between two blocks. */
const BLOCK_MS = 3000

/**
 * Resolves to whose keys a new account has, once a block has the account. Without it or a node, repeats that more and more slowly
 * until the signal aborts, and resolves to undefined.
 */
export async function findOwners(name: string, isOwn: IsOwn, signal?: AbortSignal): Promise<Owners | undefined> {
  const start = Date.now()
  while (true) {
    const owners = await readOwners(name, isOwn).catch(error => console.warn('Not known whose account it is', error))
    if (owners || signal?.aborted) return owners ?? undefined
    await new Promise(resolve => setTimeout(resolve, Math.max(BLOCK_MS, (Date.now() - start) / 4)))
  }
}

/** Returns whose keys an account has; undefined if there is none. */
export async function readOwners(name: string, isOwn: IsOwn): Promise<Owners | undefined> {
  const node = requireNode()
  const [found] = await node.db_api().exec('get_full_accounts', [[name], false], ANSWER_MS)
  if (!found) return undefined
  const [, { account }] = found
  // The cache may still have that there is no such account.
  ChainStore._updateObject(account, true)
  const rights = v.parse(rightsSchema, account)
  if (![rights.owner, rights.active].some(({ key_auths }) => key_auths.some(([key]) => isOwn(key)))) return 'others'
  if (!isOwnAlone(rights, isOwn)) return 'shared'
  // Replaced keys may have left a right behind, such as a withdraw permission.
  const first = v.parse(rightsSchema, await creationOf(node, account.id, name))
  return isOwnAlone(first, isOwn) ? 'user' : 'shared'
}

function isOwnAlone({ owner, active, options }: Rights, isOwn: IsOwn): boolean {
  const isSole = ({ weight_threshold, key_auths, account_auths, address_auths }: Rights['owner']) =>
    key_auths.length === 1 &&
    key_auths.every(([key, weight]) => isOwn(key) && weight >= weight_threshold) &&
    account_auths.length + address_auths.length === 0
  return isSole(owner) && isSole(active) && isOwn(options.memo_key)
}

const ACCOUNT_CREATE = 5
const ANY_ENTRY = '1.11.0'
/** The most entries that a node returns at once. */
const PAGE = 100

/** A new account has few entries. A node could return pages without end. */
const MAX_PAGES = 20

/** Returns the fields of the operation that created the account: the oldest of its history. */
async function creationOf(node: ChainNode, id: string, name: string): Promise<HistoryEntry['op'][1]> {
  let start: string | undefined = ANY_ENTRY
  for (let count = 0; start && count < MAX_PAGES; count += 1) {
    const reading = node.history_api().exec('get_account_history', [id, ANY_ENTRY, PAGE, start], ANSWER_MS)
    const page: readonly HistoryEntry[] = await reading
    const creation = page.find(({ op: [type, fields] }) => type === ACCOUNT_CREATE && fields['name'] === name)
    if (creation) return creation.op[1]
    start = page.length === PAGE ? page.at(-1)?.id : undefined
  }
  throw new Error('The node does not know how the account was created')
}
