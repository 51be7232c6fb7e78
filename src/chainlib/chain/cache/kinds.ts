import { ChainTypes } from '../../serializer/ChainTypes'
import { chainClock } from '../chainClock'
import { EmitterInstance } from '../events'
import type { CallOrderObject, ChainAsset, ChainObject } from '../objects'
import type { ChainCache } from './ChainCache'
import { noticeOperation } from './history'

/** How the cache handles objects of one type. */
export interface Kind {
  /** Member with the id of the owner. Notices are stored if the owner is a followed account. */
  readonly owner?: string
  /** Notices are stored if the object is in this set. */
  readonly followed?: 'witnesses' | 'committee'
  /** Whether the object was requested in another way than by its id. */
  readonly isAskedFor?: (record: ChainObject, cache: ChainCache) => boolean
  /** Updates are merged, because the cache adds its own members to these objects. Other objects are replaced. */
  readonly merged?: true
  /** Members of a merged object that are replaced, so that a removed key does not stay in an authority. */
  readonly whole?: readonly string[]
  /** Set of the owner that contains the id of the object. */
  readonly listedIn?: 'orders' | 'call_orders'
  readonly removedEvent?: 'cancel-order' | 'close-call'
  /** Returns the record with computed members, before it is stored. */
  readonly complete?: (record: ChainObject, cache: ChainCache) => ChainObject
  readonly announce?: (record: ChainObject) => void
  /** Updates other objects after this one has been stored. */
  readonly after?: (cache: ChainCache, stored: ChainObject, prior: ChainObject | undefined) => void
}

type KindName = (typeof ChainTypes)['object_type' | 'impl_object_type']['names'][number]

const plain: Kind = {}

const kinds: Readonly<Partial<Record<KindName, Kind>>> = {
  dynamic_global_property: {
    isAskedFor: () => true,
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
    isAskedFor: ({ name }, cache) => cache.accountIds.has(text(name)),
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
      cache.followNew(id, account.id)
    },
  },

  account_statistics: {
    owner: 'owner',
    after(cache, stored, prior) {
      if (stored['most_recent_op'] === prior?.['most_recent_op']) return
      const owner = text(stored['owner'])
      noticeOperation(cache, owner)
      // The operation may have brought a first coin or an order, which a node that does not report all new objects has kept back. The
      // next getter reads the account again.
      if (!cache.owner.reportsNew) cache.reported.delete(owner)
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
    isAskedFor: (record, cache) => approvalsOf(record).some(account => cache.followed.accounts.has(account)),
    after(cache, proposal) {
      for (const account of approvalsOf(proposal)) addProposal(cache, account, proposal.id)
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
    isAskedFor: ({ symbol }, cache) => cache.assetIds.knows(text(symbol)),
    after(cache, asset) {
      if (!isAsset(asset)) return
      cache.assetIds.set(asset.symbol, asset.id)
      const { bitasset_data_id } = asset
      if (!bitasset_data_id || asset.bitasset) return
      cache.assetOfData.set(bitasset_data_id, asset.id)
      // Requests the feed data. When it arrives, `linkFeed` adds it to the asset.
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

/** Kinds by the first two numbers of an id, such as "1.2". */
const byPrefix: ReadonlyMap<string, Kind> = new Map(
  [ChainTypes.object_type, ChainTypes.impl_object_type].flatMap(({ names }, table) =>
    names.map((name, type) => [`${table + 1}.${type}`, kinds[name] ?? plain] as const),
  ),
)

export function kindOf(id: string): Kind {
  return byPrefix.get(id.slice(0, id.lastIndexOf('.'))) ?? plain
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

/** Returns the accounts that have to approve a proposal. */
function approvalsOf({ required_active_approvals, required_owner_approvals }: ChainObject): readonly string[] {
  return [required_active_approvals, required_owner_approvals].flat().map(text)
}

function addProposal(cache: ChainCache, approval: string, id: string): void {
  const account = cache.account(approval)
  if (!account || account.proposals.has(id)) return
  cache.objects.set(account.id, { ...account, proposals: new Set([...account.proposals, id]) })
}

/** Returns the percentage of the last 128 block slots that were filled. */
function participation(slots: unknown): number | undefined {
  if (typeof slots !== 'string' || !/^\d+$/.test(slots)) return undefined
  return (100 * BigInt(slots).toString(2).replaceAll('0', '').length) / 128
}

function text(member: unknown): string {
  return typeof member === 'string' ? member : ''
}
