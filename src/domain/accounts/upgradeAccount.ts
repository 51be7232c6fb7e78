import { CHAIN_ASSET_ID } from '@core/config'
import { chooseFeeAsset } from '@domain/transactions/chooseFeeAsset'
import { findAccount } from '@domain/transactions/findOnChain'
import type { Outcome } from '@domain/transactions/operations'
import { sendOperations } from '@domain/transactions/sendOperations'

/** Makes the account a member, for life or for a year. */
export async function upgradeAccount(account_id: string, lifetime: boolean): Promise<Outcome> {
  const asset_id = await chooseFeeAsset(await findAccount(account_id), 'account_upgrade', CHAIN_ASSET_ID)
  const upgrade = { account_to_upgrade: account_id, upgrade_to_lifetime_member: lifetime }
  return sendOperations([['account_upgrade', { fee: { amount: 0, asset_id }, ...upgrade }]])
}
