import type { Outcome } from '@domain/transactions/operations'
import { sendOperations } from '@domain/transactions/sendOperations'

/** Makes the account a member, for life or for a year. */
export function upgradeAccount(account_id: string, lifetime: boolean): Promise<Outcome> {
  const upgrade = { account_to_upgrade: account_id, upgrade_to_lifetime_member: lifetime }
  return sendOperations([['account_upgrade', upgrade]])
}
