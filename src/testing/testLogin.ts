import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { validatePassword } from '@domain/wallet/keys/unlock'

/** For tests: opens the keys of an account of the sandbox. */
export async function openKeysOf(name: string, password: string): Promise<ChainAccount> {
  const account = await FetchChain('getAccount', name)
  if (!account) throw new Error(`The sandbox lacks ${name}`)
  keyring.open({ login: { account: name, keys: matchKeys(account, password) } })
  return account
}

/** For tests: unlocks the local wallet. Returns whether the password is right. */
export function unlockWalletWith(password: string): boolean {
  const keys = validatePassword(password, 'wallet')
  if (keys) keyring.open(keys)
  return keys !== undefined
}
