import type { Arguments } from './Arguments.ts'
import type { Chain } from './Chain.ts'
import { fullAccount } from './fullAccount.ts'
import { accountBy, first, votedFor } from './lookups.ts'
import type { Objects } from './Objects.ts'
import type { AccountRecord } from './records.ts'

/** What a method may do to the socket that called it. */
export interface Caller {
  /** From now on changes of what the socket follows are reported under this number; with `all`, new objects too. */
  subscribe(number: number, all: boolean): void
  follow(ids: readonly string[]): void
  readonly subscribed: boolean
}

type Method = (chain: Chain, args: Arguments, caller: Caller) => unknown
type Methods = Readonly<Record<string, Method>>

const database: Methods = {
  get_chain_id: chain => chain.reportedId,

  get_objects({ objects }, args, caller) {
    const ids = args.texts(0)
    if (caller.subscribed) caller.follow(ids)
    return ids.map(id => objects.find(id) ?? null)
  },

  set_subscribe_callback(_, args, caller) {
    caller.subscribe(args.number(0), args.flag(1))
    return null
  },

  get_full_accounts({ objects }, args, caller) {
    const follow = args.flag(1)
    return args.texts(0).flatMap(key => {
      const account = accountBy(objects, key)
      if (!account) return []
      if (follow) caller.follow([account.id, account.statistics])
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

  get_key_references: ({ objects }, args) =>
    args.texts(0).map(key => accountsWhere(objects, 'key_auths', key).map(({ id }) => id)),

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

  get_witness_by_account: ({ objects }, args) =>
    first(objects.all('1.6'), ({ witness_account }) => witness_account === args.text(0)) ?? null,

  get_committee_member_by_account: ({ objects }, args) =>
    first(objects.all('1.5'), ({ committee_member_account }) => committee_member_account === args.text(0)) ?? null,

  get_all_workers: ({ objects }) => [...objects.all('1.14')],
}

const history: Methods = {
  get_account_history({ objects }, args) {
    const [stop, limit, start] = [instance(args.text(1)), args.number(2), instance(args.text(3))]
    if (limit > 100) throw new Error('limit must not exceed 100')
    const entries = []
    let link = objects.get('2.9', statisticsOf(objects, args.text(0)).most_recent_op)
    while (link && entries.length < limit && instance(link.operation_id) > stop) {
      // Start 0 stands for the newest.
      if (start === 0 || instance(link.operation_id) <= start) entries.push(objects.need('1.11', link.operation_id))
      link = objects.get('2.9', link.next)
    }
    return entries
  },
}

const network_broadcast: Methods = {}

/** By the names under which the login hands them out. */
export const apis: Readonly<Record<string, Methods>> = { database, history, network_broadcast }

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

function instance(id: string): number {
  return Number(id.slice(id.lastIndexOf('.') + 1))
}
