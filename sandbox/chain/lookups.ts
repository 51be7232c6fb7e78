import type { AssetAmount, ChainObject } from '@chainlib/chain/objects'
import Big from 'big.js'
import type { Objects } from './Objects.ts'
import type { AccountRecord } from './records.ts'

export function first<T>(records: Iterable<T>, matches: (record: T) => boolean): T | undefined {
  for (const record of records) if (matches(record)) return record
  return undefined
}

export function accountBy(objects: Objects, nameOrId: string): AccountRecord | undefined {
  return nameOrId.startsWith('1.2.')
    ? objects.get('1.2', nameOrId)
    : first(objects.all('1.2'), ({ name }) => name === nameOrId)
}

export function inWholeUnits(objects: Objects, { amount, asset_id }: AssetAmount) {
  const { symbol, precision } = objects.need('1.3', asset_id)
  return { symbol, whole: new Big(amount).div(new Big(10).pow(precision)) }
}

/** Returns the witness, committee member or worker of a vote id. */
export function votedFor(objects: Objects, vote: string): ChainObject | undefined {
  return (
    first(objects.all('1.6'), ({ vote_id }) => vote_id === vote) ??
    first(objects.all('1.5'), ({ vote_id }) => vote_id === vote) ??
    first(objects.all('1.14'), ({ vote_for, vote_against }) => vote_for === vote || vote_against === vote)
  )
}
