import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { AssetAmount, MemoData } from '@chainlib/chain/objects'
import { Bytes } from './Bytes.ts'
import { type Encoder, id, record } from './encode.ts'
import type { Match } from './market/match.ts'
import type { Objects } from './Objects.ts'

/** Type and value: nothing, the id of a new object, or an amount. */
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

/** An operation of a transaction, checked and ready to be applied. */
export interface Operation {
  readonly wire: WireOperation
  readonly name: string
  readonly fee: AssetAmount
  /** The account that pays the fee and must sign. */
  readonly actor: string
  /** Whether it takes the actor's owner authority instead of the active one. */
  readonly byOwner: boolean
  /** Another key that must sign. */
  readonly extraKey: string | undefined
  /** The name of the fee's fixed part in the fee schedule. */
  readonly feeName: string
  /** The number of bytes that are charged by size. */
  readonly paidBytes: number
  /** The operations that a proposal holds. */
  readonly proposed: readonly Operation[] | undefined
  apply(objects: Objects): Effect
  /** The accounts whose history lists the operation. */
  accounts(result: Result): readonly string[]
}

interface Rules<T> {
  readonly actor: (fields: T) => string
  readonly byOwner?: (fields: T) => boolean
  readonly extraKey?: (fields: T) => string
  readonly feeName?: (fields: T) => string
  readonly paidBytes?: (fields: T) => number
  readonly proposed?: (fields: T) => readonly WireOperation[]
  /** Accounts besides the actor whose history lists the operation. */
  readonly otherAccounts?: (fields: T, result: Result) => readonly string[]
  readonly apply: (fields: T, objects: Objects, reporter: Reporter) => Result
}

/** How one type of operation is encoded, checked and applied. */
export interface OperationDefinition {
  readonly name: string
  readonly encode: Encoder<Readonly<Record<string, unknown>>>
  /** `readInner` reads the operations that a proposal holds. */
  read(wire: WireOperation, readInner: (wire: WireOperation) => Operation): Operation
}

export function defineOperation<T extends { readonly fee: AssetAmount }>(
  name: string,
  fields: { readonly [Name in keyof T]: Encoder<T[Name]> },
  rules: Rules<T>,
): OperationDefinition {
  const encodeFields = record<T>(fields)
  return {
    name,
    encode: (value, out): value is Readonly<Record<string, unknown>> => encodeFields(value, out),
    read(wire, readInner) {
      const [, fields] = wire
      if (!encodeFields(fields, new Bytes())) throw new Error(`not a ${name}`)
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
        accounts: result => [...new Set([actor, ...(rules.otherAccounts?.(fields, result) ?? [])])],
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
