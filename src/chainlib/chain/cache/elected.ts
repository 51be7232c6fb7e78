import type { ChainObject } from '../objects'
import { ask } from './ask'
import type { ChainCache } from './ChainCache'

const seats = {
  witnesses: 'get_witness_by_account',
  committee: 'get_committee_member_by_account',
} as const
export type Seat = keyof typeof seats

/** Reads the witness or committee member object of an account. */
export async function readSeat(cache: ChainCache, seat: Seat, account: string): Promise<ChainObject | null> {
  const answer = ask(seats[seat], node => node.db_api().exec(seats[seat], [account]))
  const record = await cache.take(answer, record => [record])
  if (!record) return null
  cache.followed[seat].add(record.id)
  return cache.objects.held(record.id) ?? record
}

export function readWorkers(cache: ChainCache): Promise<readonly ChainObject[]> {
  const answer = ask('get_all_workers', node => node.db_api().exec('get_all_workers', []))
  return cache.take(answer, workers => workers)
}

/** Reads the witness, committee member or worker of each vote id. */
export async function readVotes(cache: ChainCache, votes: readonly string[]): Promise<readonly (ChainObject | null)[]> {
  const answer = ask('Error looking up vote ids: ', node => node.db_api().exec('lookup_vote_ids', [votes]))
  const records = await cache.take(answer, records => records)
  for (const record of records) {
    if (record) cache.followed[record.id.startsWith('1.6.') ? 'witnesses' : 'committee'].add(record.id)
  }
  return records
}
