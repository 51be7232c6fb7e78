import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { Authority, ChainAccount } from '@chainlib/chain/objects'
import { AccountStore } from '@domain/user/AccountStore'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'

/**
 * Returns the public keys that can sign for an account after a single password, that of the open wallet or that of the current account:
 * its own keys, those of old addresses that it names, and those of accounts that may sign for it. Returns none if they do not suffice.
 * If the node does not name these accounts in time, any key counts as theirs. Unlike `accountAuthority`, which says whose an account can
 * be, it counts the weights of named accounts.
 */
export async function sufficientKeys({ active, owner }: ChainAccount): Promise<readonly string[]> {
  const { currentAccount } = AccountStore.getState()
  const user = currentAccount && ChainStore.getAccount(currentAccount)
  const openable = [PrivateKeyStore.getState().keys, new Set(user ? signersOf(user) : [])]
  const found = openable.flatMap(keys => [keysThatMeet(active, keys), keysThatMeet(owner, keys)])
  return (await Promise.all(found)).flat()
}

/** `depth`: how many accounts in a row the chain lets sign in place of each other. */
async function keysThatMeet(
  authority: Authority,
  openable: Pick<ReadonlySet<string>, 'has' | 'keys' | 'size'>,
  depth = 2,
): Promise<readonly string[]> {
  const { key_auths, address_auths, account_auths, weight_threshold } = authority
  if (openable.size === 0) return []
  const { addresses } = AddressIndex.getState()
  const keysOf = (key = '') => (openable.has(key) ? [key] : [])
  const keysOfAccount = async (id: string) => {
    if (depth === 0) return []
    const account = await FetchChain('getAccount', id).catch(() => undefined)
    if (account === undefined) return [...openable.keys()]
    return account ? keysThatMeet(account.active, openable, depth - 1) : []
  }
  const signers = await Promise.all([
    ...key_auths.map(async ([key, weight]) => ({ keys: keysOf(key), weight })),
    ...address_auths.map(async ([address, weight]) => ({ keys: keysOf(addresses.get(address)), weight })),
    ...account_auths.map(async ([id, weight]) => ({ keys: await keysOfAccount(id), weight })),
  ])
  const available = signers.filter(({ keys }) => keys.length > 0)
  const weight = available.reduce((sum, signer) => sum + signer.weight, 0)
  return weight >= weight_threshold ? available.flatMap(({ keys }) => keys) : []
}
