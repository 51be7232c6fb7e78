import { CORE_ASSET_ID } from '@core/config'
import { altObj } from '@core/dispatcher'
import { chooseFeeAsset } from '@domain/money/fees'
import { findAccount } from '@domain/transactions/findOnChain'
import type { Outcome } from '@domain/transactions/operations'
import { sendOperations } from '@domain/transactions/sendOperations'

export const AccountActions = {
  /** Whom the screens and the services work for. Another account leaves the session of the former one behind. */
  setCurrentAccount: altObj.action<string | undefined>(),
  /** The whole local half of a login: the account is linked, alone, and becomes the current one. */
  linkAccount: altObj.action<string>(),
  unlinkAccount: altObj.action<string>(),
  /** The services' session of the current account. */
  setToken: altObj.action<string | undefined>(),

  /** Makes the account a member, for good or for a year. */
  async upgradeAccount(account_id: string, lifetime: boolean): Promise<Outcome> {
    const asset_id = await chooseFeeAsset(await findAccount(account_id), 'account_upgrade', CORE_ASSET_ID)
    const upgrade = { account_to_upgrade: account_id, upgrade_to_lifetime_member: lifetime }
    return sendOperations([['account_upgrade', { fee: { amount: 0, asset_id }, ...upgrade }]])
  },
}
