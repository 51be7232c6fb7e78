import type { ChainAccount } from '@chainlib/chain/objects'
import { keysOfPassword, publicKeysOf } from '@domain/wallet/keys/accountKeys'
import { importKeys, PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { PASSWORD_KEY } from '@domain/wallet/storage/records'

/** Whether a change of the account's password makes keys of the open wallet useless, also one that only reads memos. */
export function losesKeys(account: ChainAccount): boolean {
  const { keys } = PrivateKeyStore.getState()
  return publicKeysOf(account).some(key => keys.has(key))
}

/**
 * Stores the keys of an account's new password in the open wallet, beside the old ones, which still read old memos. To be
 * called before the account gets them, so that a lost answer or a restart does not keep them out. Returns false if the user does
 * not unlock the wallet.
 */
export async function keepInWallet({ name }: ChainAccount, newPassword: string): Promise<boolean> {
  if (!(await requestUnlock('wallet'))) return false
  await importKeys(
    keysOfPassword(name, newPassword).map(({ privKey, pubKey }) => ({
      private_plainhex: privKey.toHex(),
      public_key_string: pubKey,
      import_account_names: [name],
      label: PASSWORD_KEY,
    })),
  )
  return true
}
