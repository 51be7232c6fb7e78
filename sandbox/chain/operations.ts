import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { msOfTime } from './amounts.ts'
import { checkAuthority } from './authority.ts'
import { Bytes } from './Bytes.ts'
import { give, take } from './balances.ts'
import {
  accountOptions,
  asset,
  authority,
  encode,
  type Form,
  flag,
  id,
  list,
  memo,
  nothing,
  optional,
  record,
  text,
  time,
  uint16,
  uint32,
} from './encode.ts'
import { accountBy } from './lookups.ts'
import { isCheapName, isName } from './names.ts'
import type { Objects } from './Objects.ts'
import { putAccount } from './putAccount.ts'
import { fees } from './seed.ts'

/** Kind and value: nothing, the id of what was made, or an amount. */
export type Result = readonly [0, Readonly<Record<string, never>>] | readonly [1, string] | readonly [2, AssetAmount]

/** An operation that has been read. */
export interface Operation {
  readonly wire: WireOperation
  readonly name: string
  readonly fee: AssetAmount
  /** Pays the fee, and must agree. */
  readonly actor: string
  /** It takes the actor's owner authority instead of the active one. */
  readonly byOwner: boolean
  /** The member of the fee's parameters that is its fixed part. */
  readonly feeName: string
  /** So many bytes are paid for by their number. */
  readonly paidBytes: number
  /** Of a proposal: what it proposes. */
  readonly proposed: readonly Operation[] | undefined
  apply(objects: Objects): Result
  /** Those whose history tells of it. */
  concerned(result: Result): readonly string[]
}

interface Rules<T> {
  readonly actor: (fields: T) => string
  readonly byOwner?: (fields: T) => boolean
  readonly feeName?: (fields: T) => string
  readonly paidBytes?: (fields: T) => number
  readonly proposed?: (fields: T) => readonly WireOperation[]
  readonly others?: (fields: T, result: Result) => readonly string[]
  readonly apply: (fields: T, objects: Objects) => Result
}

interface Row {
  readonly name: string
  readonly form: Form<Readonly<Record<string, unknown>>>
  read(wire: WireOperation): Operation
}

function row<T extends { readonly fee: AssetAmount }>(
  name: string,
  fields: { readonly [Name in keyof T]: Form<T[Name]> },
  rules: Rules<T>,
): Row {
  const form = record<T>(fields)
  return {
    name,
    form: (value, out): value is Readonly<Record<string, unknown>> => form(value, out),
    read(wire) {
      const [, fields] = wire
      if (!form(fields, new Bytes())) throw new Error(`not a ${name}`)
      const actor = rules.actor(fields)
      return {
        wire,
        name,
        fee: fields.fee,
        actor,
        byOwner: rules.byOwner?.(fields) ?? false,
        feeName: rules.feeName?.(fields) ?? 'fee',
        paidBytes: rules.paidBytes?.(fields) ?? 0,
        proposed: rules.proposed?.(fields).map(readOperation),
        apply: objects => rules.apply(fields, objects),
        concerned: result => [...new Set([actor, ...(rules.others?.(fields, result) ?? [])])],
      }
    },
  }
}

const done: Result = [0, {}]
const account = id('1.2')

/** By operation id. */
const rows = new Map<number, Row>([
  [
    0,
    row(
      'transfer',
      { fee: asset, from: account, to: account, amount: asset, memo: optional(memo), extensions: nothing },
      {
        actor: ({ from }) => from,
        paidBytes: ({ memo: sent }) => (sent ? 1 + encode(memo, sent).length : 0),
        others: ({ to }) => [to],
        apply({ from, to, amount }, objects) {
          objects.need('1.2', to)
          checkAmount(objects, amount)
          if (from === to) throw new Error('an account cannot pay itself')
          take(objects, from, amount)
          give(objects, to, amount)
          return done
        },
      },
    ),
  ],
  [
    1,
    row(
      'limit_order_create',
      {
        fee: asset,
        seller: account,
        amount_to_sell: asset,
        min_to_receive: asset,
        expiration: time,
        fill_or_kill: flag,
        extensions: nothing,
      },
      {
        actor: ({ seller }) => seller,
        apply({ seller, amount_to_sell, min_to_receive, expiration, fill_or_kill }, objects) {
          checkAmount(objects, amount_to_sell)
          checkAmount(objects, min_to_receive)
          if (amount_to_sell.asset_id === min_to_receive.asset_id) throw new Error('an order needs two assets')
          if (msOfTime(expiration) <= msOfTime(objects.need('2.1', '2.1.0').time))
            throw new Error('the order has expired already')
          if (fill_or_kill) throw new Error('nobody fills this order at once')
          take(objects, seller, amount_to_sell)
          const order = {
            id: objects.newId('1.7'),
            seller,
            for_sale: amount_to_sell.amount,
            sell_price: { base: amount_to_sell, quote: min_to_receive },
            expiration,
          }
          objects.put('1.7', order)
          return [1, order.id]
        },
      },
    ),
  ],
  [
    2,
    row(
      'limit_order_cancel',
      { fee: asset, fee_paying_account: account, order: id('1.7'), extensions: nothing },
      {
        actor: ({ fee_paying_account }) => fee_paying_account,
        apply({ fee_paying_account, order }, objects) {
          const { seller, for_sale, sell_price } = objects.need('1.7', order)
          if (seller !== fee_paying_account) throw new Error(`order ${order} belongs to somebody else`)
          const rest = { amount: for_sale, asset_id: sell_price.base.asset_id }
          give(objects, seller, rest)
          objects.remove(order)
          return [2, rest]
        },
      },
    ),
  ],
  [
    5,
    row(
      'account_create',
      {
        fee: asset,
        registrar: account,
        referrer: account,
        referrer_percent: uint16,
        name: text,
        owner: authority,
        active: authority,
        options: accountOptions,
        extensions: nothing,
      },
      {
        actor: ({ registrar }) => registrar,
        feeName: ({ name }) => (isCheapName(name) ? 'basic_fee' : 'premium_fee'),
        paidBytes: ({ owner, active, options }) =>
          encode(authority, owner).length + encode(authority, active).length + encode(accountOptions, options).length,
        others: ({ referrer }, [, made]) => [referrer, String(made)],
        apply({ registrar, referrer, referrer_percent, name, owner, active, options }, objects) {
          if (!isName(name)) throw new Error(`"${name}" is not an account name`)
          if (accountBy(objects, name)) throw new Error(`the name "${name}" is taken`)
          if (objects.need('1.2', registrar).lifetime_referrer !== registrar)
            throw new Error('only a lifetime member may register accounts')
          if (referrer_percent > 10_000) throw new Error('referrer_percent must not exceed 10000')
          checkAuthority(objects, owner)
          checkAuthority(objects, active)
          objects.need('1.2', options.voting_account)
          const id = objects.newId('1.2')
          putAccount(objects, { id, name, owner, active, options, registrar, referrer })
          return [1, id]
        },
      },
    ),
  ],
  [
    6,
    row(
      'account_update',
      {
        fee: asset,
        account,
        owner: optional(authority),
        active: optional(authority),
        new_options: optional(accountOptions),
        extensions: nothing,
      },
      {
        actor: ({ account }) => account,
        byOwner: ({ owner }) => owner !== undefined,
        paidBytes: ({ owner, active, new_options }) =>
          (owner ? encode(authority, owner).length : 0) +
          (active ? encode(authority, active).length : 0) +
          (new_options ? encode(accountOptions, new_options).length : 0),
        apply({ account, owner, active, new_options }, objects) {
          if (!owner && !active && !new_options) throw new Error('nothing to update')
          for (const changed of [owner, active]) if (changed) checkAuthority(objects, changed)
          if (new_options) objects.need('1.2', new_options.voting_account)
          const before = objects.need('1.2', account)
          objects.put('1.2', {
            ...before,
            owner: owner ?? before.owner,
            active: active ?? before.active,
            options: new_options ?? before.options,
          })
          return done
        },
      },
    ),
  ],
  [
    22,
    row(
      'proposal_create',
      {
        fee: asset,
        fee_paying_account: account,
        expiration_time: time,
        proposed_ops: list(record<{ readonly op: WireOperation }>({ op: (value, out) => operation(value, out) })),
        review_period_seconds: optional(uint32),
        extensions: nothing,
      },
      {
        actor: ({ fee_paying_account }) => fee_paying_account,
        proposed: ({ proposed_ops }) => proposed_ops.map(({ op }) => op),
        apply() {
          throw new Error('this node takes no proposals')
        },
      },
    ),
  ],
])

/** Id and fields. */
export const operation: Form<WireOperation> = (value, out): value is WireOperation => {
  if (!Array.isArray(value) || typeof value[0] !== 'number') throw new Error('must be a pair of id and fields')
  const [id, fields]: readonly [number, unknown] = [value[0], value[1]]
  const { name, form } = rowOf(id)
  out.varint(id)
  try {
    return form(fields, out)
  } catch (error) {
    throw new Error(`${name}: ${error instanceof Error ? error.message : error}`)
  }
}

export function readOperation(wire: WireOperation): Operation {
  return rowOf(wire[0]).read(wire)
}

function rowOf(id: number): Row {
  const row = rows.get(id)
  if (!row) throw new Error(`this node takes no ${Object.keys(fees)[id] ?? `operation ${id}`}`)
  return row
}

function checkAmount(objects: Objects, { amount, asset_id }: AssetAmount): void {
  objects.need('1.3', asset_id)
  if (BigInt(amount) <= 0n) throw new Error('the amount must be above 0')
}
