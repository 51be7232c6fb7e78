import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'

/** For tests: opens the keys of somebody who lives in the sandbox. */
export async function openKeysOf(name: string, password: string): Promise<ChainAccount> {
  const account = await FetchChain('getAccount', name)
  if (!account) throw new Error(`The sandbox lacks ${name}`)
  keyring.openLogin(name, matchKeys(account, password))
  return account
}
