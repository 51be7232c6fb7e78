import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { enqueue } from './enqueue'
import { lookAhead } from './keys/brainKeys'
import { keyring } from './keys/keyring'
import { closeWallet, loadWallet, runLoads } from './loadWallet'
import { iDB } from './storage/database'
import { readProperty } from './storage/rootDatabase'
import { WalletManagerStore } from './WalletManagerStore'

export { onWalletOpened } from './loadWallet'

ChainStore.subscribe(() => {
  lookAhead().catch(error => console.error('Looking for used keys', error))
})

/** Opens the current wallet of a chain. Does nothing when it is open. */
export function openWallet(chainId: string): Promise<void> {
  return enqueue(async () => {
    if (iDB.chain_id !== undefined && iDB.chain_id !== chainId) {
      keyring.lock()
      await closeWallet()
    }
    await WalletManagerStore.read(chainId)
    const current = await readProperty<string | undefined>(chainId, 'current_wallet', 'default')
    // After the last wallet has been deleted the name is empty.
    const name = current ?? ''
    if (iDB.wallet_name !== name) await loadWallet(chainId, name)
  })
}

/** Runs what `onWalletOpened` was given. For the connection, when the chain cache has started anew. */
export function walletOpened(): Promise<void> {
  return enqueue(runLoads)
}
