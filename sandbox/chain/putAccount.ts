import type { Objects } from './Objects.ts'
import type { AccountRecord } from './records.ts'

type Given = Pick<AccountRecord, 'id' | 'name' | 'owner' | 'active' | 'options' | 'registrar' | 'referrer'>

/** A date before all others. */
export const memberForLife = '1969-12-31T23:59:59'

/** A new account with its empty statistics. Who registers himself is a member for life. */
export function putAccount(objects: Objects, given: Given): void {
  const statistics = `2.6.${given.id.slice('1.2.'.length)}`
  const isMember = given.registrar === given.id
  objects.put('1.2', {
    ...given,
    lifetime_referrer: given.registrar,
    membership_expiration_date: isMember ? memberForLife : '1970-01-01T00:00:00',
    network_fee_percentage: 2_000,
    lifetime_referrer_fee_percentage: 3_000,
    referrer_rewards_percentage: 0,
    whitelisting_accounts: [],
    blacklisting_accounts: [],
    whitelisted_accounts: [],
    blacklisted_accounts: [],
    statistics,
  })
  objects.put('2.6', { id: statistics, owner: given.id, most_recent_op: '2.9.0', total_ops: 0 })
}
