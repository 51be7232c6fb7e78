import type { FullAccount } from '@chainlib/chain/ChainNode'
import { votedFor } from './lookups.ts'
import type { Objects } from './Objects.ts'
import type { AccountRecord } from './records.ts'

/** An account with its balances, orders, votes and other objects. */
export function fullAccount(objects: Objects, account: AccountRecord): FullAccount {
  const { id } = account
  const nameOf = (account: string) => objects.get('1.2', account)?.name ?? ''
  return {
    account,
    statistics: objects.need('2.6', account.statistics),
    registrar_name: nameOf(account.registrar),
    referrer_name: nameOf(account.referrer),
    lifetime_referrer_name: nameOf(account.lifetime_referrer),
    votes: account.options.votes.flatMap(vote => votedFor(objects, vote) ?? []),
    balances: [...objects.all('2.5')].filter(({ owner }) => owner === id),
    vesting_balances: [...objects.all('1.13')].filter(({ owner }) => owner === id),
    limit_orders: [...objects.all('1.7')].filter(({ seller }) => seller === id),
    call_orders: [...objects.all('1.8')].filter(({ borrower }) => borrower === id),
    proposals: [...objects.all('1.10')].filter(({ required_active_approvals, required_owner_approvals }) =>
      [...required_active_approvals, ...required_owner_approvals].includes(id),
    ),
    assets: [...objects.all('1.3')].filter(({ issuer }) => issuer === id).map(asset => asset.id),
  }
}
