import { ChainTypes } from '../../serializer/ChainTypes'
import { chainClock } from '../chainClock'
import { EmitterInstance } from '../events'
import type { CallOrderObject, ChainAsset, ChainObject } from '../objects'
import type { ChainCache } from './ChainCache'
import { fetchRecentHistory } from './history'

/** What the cache does with the objects of one kind. */
export interface Kind {
  /** Kept only when it was asked for. */
  readonly ignored?: true
  /** Member that names the account which must be followed, unless the object was asked for. */
  readonly owner?: string
  /** Kept only for those followed, unless the object was asked for. */
  readonly followed?: 'witnesses' | 'committee'
  /** The cache hangs members of its own on these, which must outlive an update. All others are replaced. */
  readonly merged?: true
  /** Members that an update replaces whole in a merged object: an authority without a key must lose it. */
  readonly whole?: readonly string[]
  /** The owner's set that lists them. */
  readonly listedIn?: 'orders' | 'call_orders'
  readonly removedEvent?: 'cancel-order' | 'close-call'
  /** Completes a record before it is stored. */
  readonly complete?: (record: ChainObject, cache: ChainCache) => ChainObject
  readonly announce?: (record: ChainObject) => void
  /** What else follows from an object that has been stored. */
  readonly after?: (cache: ChainCache, stored: ChainObject, prior: ChainObject | undefined) => void
}

type KindName = (typeof ChainTypes)['object_type' | 'impl_object_type']['names'][number]

const ignored: Kind = { ignored: true }
const plain: Kind = {}

const kinds: Readonly<Partial<Record<KindName, Kind>>> = {
  transaction: ignored,
  operation_history: ignored,
  block_summary: ignored,
  account_transaction_history: { owner: 'account' },

  dynamic_global_property: {
    complete: record => ({ ...record, participation: participation(record['recent_slots_filled']) }),
    after(_cache, { time }) {
      if (typeof time !== 'string') return
      chainClock.headSeen(time)
      chainClock.sampleOffset()
    },
  },

  account: {
    merged: true,
    whole: [
      'active',
      'owner',
      'options',
      'whitelisting_accounts',
      'blacklisting_accounts',
      'whitelisted_accounts',
      'blacklisted_accounts',
    ],
    after(cache, { id, name }) {
      if (typeof name === 'string') cache.accountIds.set(name, id)
    },
  },

  account_balance: {
    owner: 'owner',
    after(cache, { id, owner, asset_type }) {
      const account = cache.account(text(owner))
      if (!account || typeof asset_type !== 'string' || account.balances[asset_type] === id) return
      cache.objects.set(account.id, { ...account, balances: { ...account.balances, [asset_type]: id } })
    },
  },

  account_statistics: {
    owner: 'owner',
    after(cache, stored, prior) {
      if (stored['most_recent_op'] !== prior?.['most_recent_op']) void fetchRecentHistory(cache, text(stored['owner']))
    },
  },

  limit_order: { owner: 'seller', listedIn: 'orders', removedEvent: 'cancel-order' },

  call_order: {
    owner: 'borrower',
    listedIn: 'call_orders',
    removedEvent: 'close-call',
    announce(record) {
      if (isCallOrder(record)) EmitterInstance().emit('call-order-update', record)
    },
  },

  proposal: {
    after(cache, { id, required_active_approvals, required_owner_approvals }) {
      for (const approvals of [required_active_approvals, required_owner_approvals]) {
        if (Array.isArray(approvals)) addProposal(cache, approvals, id)
      }
    },
  },

  witness: {
    followed: 'witnesses',
    after(cache, { id, witness_account, vote_id }) {
      cache.witnessIds.set(text(witness_account), id)
      cache.voteTargets.set(text(vote_id), id)
    },
  },

  committee_member: {
    followed: 'committee',
    after(cache, { id, committee_member_account, vote_id }) {
      cache.committeeIds.set(text(committee_member_account), id)
      cache.voteTargets.set(text(vote_id), id)
    },
  },

  worker: {
    after(cache, { id, vote_for, vote_against }) {
      cache.voteTargets.set(text(vote_for), id)
      cache.voteTargets.set(text(vote_against), id)
    },
  },

  asset: {
    merged: true,
    after(cache, asset) {
      if (!isAsset(asset)) return
      cache.assetIds.set(asset.symbol, asset.id)
      const { bitasset_data_id } = asset
      if (!bitasset_data_id || asset.bitasset) return
      cache.assetOfData.set(bitasset_data_id, asset.id)
      // Asks for the data; when they come, they find the asset.
      const data = cache.objects.get(bitasset_data_id)
      if (data) linkFeed(cache, { ...data, asset_id: asset.id })
    },
  },

  asset_bitasset_data: {
    merged: true,
    complete(record, cache) {
      const asset_id = record['asset_id'] ?? cache.assetOfData.get(record.id)
      return asset_id === undefined ? record : { ...record, asset_id }
    },
    after: linkFeed,
  },
}

/** Kinds by the first two numbers of their ids. */
const byPrefix: ReadonlyMap<string, Kind> = new Map(
  [ChainTypes.object_type, ChainTypes.impl_object_type].flatMap(({ names }, table) =>
    names.map((name, type) => [`${table + 1}.${type}`, kinds[name] ?? plain] as const),
  ),
)

export function kindOf(id: string): Kind {
  // Spaces 0 and 5 hold what no client keeps.
  return byPrefix.get(id.slice(0, id.lastIndexOf('.'))) ?? (/^[05]\./.test(id) ? ignored : plain)
}

export function isAsset(object: ChainObject): object is ChainAsset {
  return 'symbol' in object && 'precision' in object
}

function isCallOrder(object: ChainObject): object is CallOrderObject {
  return 'borrower' in object && 'collateral' in object
}

function linkFeed(cache: ChainCache, data: ChainObject): void {
  const asset = cache.objects.held(text(data['asset_id']))
  if (!asset) return
  const linked = asset['bitasset'] === data ? asset : { ...asset, bitasset: data }
  if (isAsset(linked)) EmitterInstance().emit('bitasset-update', linked)
  cache.objects.set(asset.id, linked)
}

function addProposal(cache: ChainCache, approvals: readonly unknown[], id: string): void {
  for (const approval of approvals) {
    const account = cache.account(text(approval))
    if (account && !account.proposals.has(id)) {
      cache.objects.set(account.id, { ...account, proposals: new Set([...account.proposals, id]) })
    }
  }
}

/** Of the last 128 places for a block, the share that holds one, in percent. */
function participation(slots: unknown): number | undefined {
  if (typeof slots !== 'string' || !/^\d+$/.test(slots)) return undefined
  return (100 * BigInt(slots).toString(2).replaceAll('0', '').length) / 128
}

function text(member: unknown): string {
  return typeof member === 'string' ? member : ''
}
