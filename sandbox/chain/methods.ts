import type { Arguments } from './Arguments.ts'
import { msOfTime } from './amounts.ts'
import { neededKeys, possibleSigners } from './authority.ts'
import { Bytes } from './Bytes.ts'
import type { Chain } from './Chain.ts'
import type { Operation } from './defineOperation.ts'
import { instance, list } from './encode.ts'
import { requiredFee } from './fees.ts'
import { fullAccount } from './fullAccount.ts'
import { accountBy, first, votedFor } from './lookups.ts'
import type { Market } from './market/markets.ts'
import { marketHistoryMethods, marketMethods } from './market/methods.ts'
import type { Objects } from './Objects.ts'
import { operation, readOperation } from './operations.ts'
import type { AccountRecord } from './records.ts'
import { vested } from './vested.ts'

/** The connection that calls a method. */
export interface Caller {
  /** Reports changes of watched objects, with `all` also new objects. `number` identifies the notices. */
  subscribe(number: number, all: boolean): void
  watch(ids: readonly string[]): void
  readonly subscribed: boolean
  subscribeToMarket(number: number, market: Market): void
  unsubscribeFromMarket(market: Market): void
  notify(number: number, data: unknown): void
}

const operations = list(operation)

/** What a node knows of the chain, and how it accepts transactions. */
export type NodeState = Pick<Chain, 'objects' | 'trades' | 'blockAt' | 'reportedId' | 'broadcast'>

type Method = (node: NodeState, args: Arguments, caller: Caller) => unknown
export type Methods = Readonly<Record<string, Method>>

const database: Methods = {
  ...marketMethods,

  get_chain_id: chain => chain.reportedId,

  get_block: (chain, args) => chain.blockAt(args.number(0)) ?? null,

  get_objects({ objects }, args, caller) {
    const ids = args.texts(0)
    if (caller.subscribed) caller.watch(ids)
    return ids.map(id => objects.find(id) ?? null)
  },

  set_subscribe_callback(_, args, caller) {
    caller.subscribe(args.number(0), args.flag(1))
    return null
  },

  get_full_accounts({ objects }, args, caller) {
    const watch = args.flag(1)
    return args.texts(0).flatMap(key => {
      const account = accountBy(objects, key)
      if (!account) return []
      if (watch) caller.watch([account.id, account.statistics])
      return [[key, fullAccount(objects, account)]]
    })
  },

  lookup_asset_symbols({ objects }, args) {
    const assets = [...objects.all('1.3')]
    return args.texts(0).map(key => assets.find(({ id, symbol }) => symbol === key || id === key) ?? null)
  },

  lookup_accounts({ objects }, args) {
    const [start, limit] = [args.text(0), args.number(1)]
    if (limit > 1_000) throw new Error('limit must not exceed 1000')
    return [...objects.all('1.2')]
      .filter(({ name }) => name >= start)
      .sort((a, b) => (a.name < b.name ? -1 : 1))
      .slice(0, limit)
      .map(({ name, id }) => [name, id])
  },

  lookup_vote_ids: ({ objects }, args) => args.texts(0).map(vote => votedFor(objects, vote) ?? null),

  get_key_references({ objects }, args) {
    const keys = args.texts(0)
    if (keys.length > 100) throw new Error('at most 100 keys')
    return keys.map(key => accountsWhere(objects, 'key_auths', key).map(({ id }) => id))
  },

  get_account_references: ({ objects }, args) =>
    accountsWhere(objects, 'account_auths', needAccount(objects, args.text(0)).id).map(({ id }) => id),

  get_balance_objects({ objects }, args) {
    const addresses = args.texts(0)
    return [...objects.all('1.15')].filter(({ owner }) => addresses.includes(owner))
  },

  get_vesting_balances({ objects }, args) {
    const { id } = needAccount(objects, args.text(0))
    return [...objects.all('1.13')].filter(({ owner }) => owner === id)
  },

  get_vested_balances({ objects }, args) {
    const now = msOfTime(objects.need('2.1', '2.1.0').time)
    return args.texts(0).map(id => vested(objects.need('1.15', id), now))
  },

  get_required_fees({ objects }, args) {
    const [operations, asset] = [readOperations(args.any(0)), args.text(1)]
    return operations.map(operation => requiredFee(objects, operation, asset))
  },

  get_potential_signatures: ({ objects }, args) => possibleSigners(objects, operationsOf(args.any(0))).keys,

  get_potential_address_signatures: ({ objects }, args) =>
    possibleSigners(objects, operationsOf(args.any(0))).addresses,

  get_required_signatures: ({ objects }, args) => neededKeys(objects, operationsOf(args.any(0)), args.texts(1)),

  get_witness_by_account: ({ objects }, args) =>
    first(objects.all('1.6'), ({ witness_account }) => witness_account === args.text(0)) ?? null,

  get_committee_member_by_account: ({ objects }, args) =>
    first(objects.all('1.5'), ({ committee_member_account }) => committee_member_account === args.text(0)) ?? null,

  get_all_workers: ({ objects }) => [...objects.all('1.14')],
}

const history: Methods = {
  ...marketHistoryMethods,

  get_account_history({ objects }, args) {
    const [stop, limit, start] = [instance(args.text(1)), args.number(2), instance(args.text(3))]
    if (limit > 100) throw new Error('limit must not exceed 100')
    const entries = []
    let link = objects.get('2.9', statisticsOf(objects, args.text(0)).most_recent_op)
    while (link && entries.length < limit && instance(link.operation_id) > stop) {
      // Start 0 means the newest.
      if (start === 0 || instance(link.operation_id) <= start) entries.push(objects.need('1.11', link.operation_id))
      link = objects.get('2.9', link.next)
    }
    return entries
  },
}

const network_broadcast: Methods = {
  broadcast_transaction(chain, args) {
    chain.broadcast(args.any(0))
  },

  broadcast_transaction_with_callback(chain, args, caller) {
    const number = args.number(0)
    chain.broadcast(args.any(1), notice => caller.notify(number, [notice]))
  },
}

/** By the names that the login takes. */
export const apis: Readonly<Record<string, Methods>> = { database, history, network_broadcast }

function readOperations(sent: unknown): Operation[] {
  if (!operations(sent, new Bytes())) throw new Error('not a list of operations')
  return sent.map(readOperation)
}

/** Reads the operations of a transaction, which may be incomplete. */
function operationsOf(transaction: unknown): Operation[] {
  const isRecord = typeof transaction === 'object' && transaction !== null && 'operations' in transaction
  return readOperations(isRecord ? transaction.operations : undefined)
}

function needAccount(objects: Objects, id: string): AccountRecord {
  return objects.need('1.2', id)
}

function statisticsOf(objects: Objects, account: string) {
  return objects.need('2.6', needAccount(objects, account).statistics)
}

function accountsWhere(objects: Objects, list: 'key_auths' | 'account_auths', name: string): AccountRecord[] {
  return [...objects.all('1.2')].filter(({ owner, active }) =>
    [...owner[list], ...active[list]].some(([listed]) => listed === name),
  )
}
