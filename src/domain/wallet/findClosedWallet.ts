import { enqueue } from './enqueue'
import { iDB } from './storage/database'
import { readProperty } from './storage/rootDatabase'
import { withClosedWallet } from './storage/walletDatabase'

/** Returns the first wallet of this chain, other than the open one, that has one of these public keys. */
export function findClosedWallet(publicKeys: readonly string[]): Promise<string | undefined> {
  return enqueue(async () => {
    const { chain_id: chainId, wallet_name: open } = iDB
    if (chainId === undefined) return undefined
    const names = await readProperty<readonly string[]>(chainId, 'wallet_names', [])
    for (const name of names) if (name !== open && (await hasOneOf(chainId, name, publicKeys))) return name
    return undefined
  })
}

function hasOneOf(chainId: string, wallet: string, publicKeys: readonly string[]): Promise<boolean> {
  return withClosedWallet(chainId, wallet, async db => {
    const index = db.transaction('private_keys').store.index('by_pubkey')
    const found = await Promise.all(publicKeys.map(key => index.count(key)))
    return found.some(count => count > 0)
  })
}
