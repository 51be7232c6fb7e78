import type { Objects } from './Objects.ts'
import type { AccountOptions, AccountRecord } from './records.ts'

type NewAccount = Pick<AccountRecord, 'id' | 'name' | 'owner' | 'active' | 'options' | 'registrar' | 'referrer'>

/** The expiration date of lifetime memberships: before 1970. */
export const lifetimeMembership = '1969-12-31T23:59:59'

/** Adds an account with empty statistics. An account that is its own registrar is a lifetime member. */
export function putAccount(objects: Objects, account: NewAccount): void {
  const statistics = `2.6.${account.id.slice('1.2.'.length)}`
  const isMember = account.registrar === account.id
  objects.put('1.2', {
    ...account,
    lifetime_referrer: account.registrar,
    membership_expiration_date: isMember ? lifetimeMembership : '1970-01-01T00:00:00',
    network_fee_percentage: 2_000,
    lifetime_referrer_fee_percentage: 3_000,
    referrer_rewards_percentage: 0,
    whitelisting_accounts: [],
    blacklisting_accounts: [],
    whitelisted_accounts: [],
    blacklisted_accounts: [],
    statistics,
  })
  objects.put('2.6', { id: statistics, owner: account.id, most_recent_op: '2.9.0', total_ops: 0 })
}

/** Returns the options of an account that votes for nothing. */
export function emptyOptions(memoKey: string): AccountOptions {
  return { memo_key: memoKey, voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [], extensions: [] }
}
