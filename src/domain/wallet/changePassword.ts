import type { OperationInput } from '@chainlib'
import type { ChainAccount } from '@chainlib/chain/objects'

/** The operation that gives an account the keys of a new password. It changes nothing by itself. */
export function changePassword(
  _account: ChainAccount,
  _newPassword: string,
): Promise<OperationInput<'account_update'>> {
  throw new Error('changePassword')
}
