import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { AssetAmount, MemoData } from '@chainlib/chain/objects'
import { Bytes } from './Bytes.ts'
import { type Form, id, record } from './encode.ts'
import type { Match } from './market/match.ts'
import type { Objects } from './Objects.ts'

/** Kind and value: nothing, the id of what was made, or an amount. */
export type Result = readonly [0, Readonly<Record<string, never>>] | readonly [1, string] | readonly [2, AssetAmount]

/** A payment from one account to another. */
export interface Transfer {
  readonly from: string
  readonly to: string
  readonly amount: AssetAmount
  readonly memo?: MemoData | undefined
}

export interface Effect {
  readonly result: Result
  readonly matches: readonly Match[]
  readonly transfers: readonly Transfer[]
}

interface Reporter {
  match(match: Match): void
  transfer(transfer: Transfer): void
}

/** An operation that has been read. */
export interface Operation {
  readonly wire: WireOperation
  readonly name: string
  readonly fee: AssetAmount
  /** Pays the fee, and must agree. */
  readonly actor: string
  /** It takes the actor's owner authority instead of the active one. */
  readonly byOwner: boolean
  /** A key that must sign besides. */
  readonly extraKey: string | undefined
  /** The member of the fee's parameters that is its fixed part. */
  readonly feeName: string
  /** So many bytes are paid for by their number. */
  readonly paidBytes: number
  /** Of a proposal: what it proposes. */
  readonly proposed: readonly Operation[] | undefined
  apply(objects: Objects): Effect
  /** Those whose history tells of it. */
  concerned(result: Result): readonly string[]
}

interface Rules<T> {
  readonly actor: (fields: T) => string
  readonly byOwner?: (fields: T) => boolean
  readonly extraKey?: (fields: T) => string
  readonly feeName?: (fields: T) => string
  readonly paidBytes?: (fields: T) => number
  readonly proposed?: (fields: T) => readonly WireOperation[]
  readonly others?: (fields: T, result: Result) => readonly string[]
  readonly apply: (fields: T, objects: Objects, reporter: Reporter) => Result
}

/** How one kind of operation is written, checked and carried out. */
export interface Row {
  readonly name: string
  readonly form: Form<Readonly<Record<string, unknown>>>
  /** `readInner` reads what a proposal holds. */
  read(wire: WireOperation, readInner: (wire: WireOperation) => Operation): Operation
}

export function row<T extends { readonly fee: AssetAmount }>(
  name: string,
  fields: { readonly [Name in keyof T]: Form<T[Name]> },
  rules: Rules<T>,
): Row {
  const form = record<T>(fields)
  return {
    name,
    form: (value, out): value is Readonly<Record<string, unknown>> => form(value, out),
    read(wire, readInner) {
      const [, fields] = wire
      if (!form(fields, new Bytes())) throw new Error(`not a ${name}`)
      const actor = rules.actor(fields)
      return {
        wire,
        name,
        fee: fields.fee,
        actor,
        byOwner: rules.byOwner?.(fields) ?? false,
        extraKey: rules.extraKey?.(fields),
        feeName: rules.feeName?.(fields) ?? 'fee',
        paidBytes: rules.paidBytes?.(fields) ?? 0,
        proposed: rules.proposed?.(fields).map(readInner),
        apply(objects) {
          const matches: Match[] = []
          const transfers: Transfer[] = []
          const reporter: Reporter = {
            match: match => matches.push(match),
            transfer: transfer => transfers.push(transfer),
          }
          return { result: rules.apply(fields, objects, reporter), matches, transfers }
        },
        concerned: result => [...new Set([actor, ...(rules.others?.(fields, result) ?? [])])],
      }
    },
  }
}

export const done: Result = [0, {}]
export const account = id('1.2')

export function checkAmount(objects: Objects, { amount, asset_id }: AssetAmount): void {
  objects.need('1.3', asset_id)
  if (BigInt(amount) <= 0n) throw new Error('the amount must be above 0')
}
