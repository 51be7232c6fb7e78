import type { OperationInput } from '@chainlib'
import type { ChainAccount } from '@chainlib/chain/objects'
import { feeAsset } from '@core/config'
import { generateKeyFromPassword, type Role, soleKey } from '@domain/wallet/keys/accountKeys'

/** Returns the operation that gives an account the keys of a new password. Does not send it. */
export function changePassword(account: ChainAccount, newPassword: string): OperationInput<'account_update'> {
  const keyOf = (role: Role) => generateKeyFromPassword(account.name, role, newPassword).pubKey
  return {
    account: account.id,
    fee: { amount: 0, asset_id: feeAsset[0] },
    owner: soleKey(keyOf('owner')),
    active: soleKey(keyOf('active')),
    // The chain knows no extensions here.
    new_options: { ...account.options, memo_key: keyOf('memo'), extensions: [] },
  }
}
