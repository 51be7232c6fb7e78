import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { storage } from '@core/storage'
import { messageOf } from '@core/UserError'
import { enqueue } from './enqueue'
import { lookAhead } from './keys/brainKeys'
import { keyring } from './keys/keyring'
import { KEYS_STORED, PrivateKeyStore } from './keys/PrivateKeyStore'
import { iDB } from './storage/database'
import { type PrivateKeyTcomb, WalletTcomb, withDates } from './storage/records'
import { readProperty, writeProperties } from './storage/rootDatabase'
import { connect, findUnlisted, readWallet } from './storage/walletDatabase'
import { WalletDb } from './WalletDb'
import { WalletManagerStore } from './WalletManagerStore'

ChainStore.subscribe(() => {
  lookAhead().catch(error => console.error('Looking for used keys', error))
})

storage.follow([KEYS_STORED], () => {
  enqueue(readStored).catch(error => console.error('The keys that another page has stored are not known', error))
})

/** The chain whose wallet could not be opened. */
let failedChain: string | undefined

// Phones can close the databases of a hidden page, and refuse to open them. A read that fails opens them again.
globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.hidden) return
  if (iDB.chain_id !== undefined) iDB.load_data('linked_accounts').catch(console.warn)
  else if (failedChain !== undefined) openWallet(failedChain).then(loadWalletData).catch(console.warn)
})

/** Reads what other pages have stored in the open wallet. If there is none, opens the one that they have made. */
async function readStored(): Promise<void> {
  if (iDB.chain_id === undefined) return
  if (!WalletDb.getState().wallet) {
    await openCurrentWallet(iDB.chain_id)
    return loadWalletDataNow()
  }
  const [wallet, keys] = await iDB.load_wallet()
  const known = PrivateKeyStore.getState().keys
  const added = keys.filter(({ pubkey }) => !known.has(pubkey))
  if (wallet) WalletDb.set(withDates(wallet))
  if (added.length > 0) void PrivateKeyStore.add(added)
}

/**
 * Opens the current wallet of a chain, also without a connection to it. Does nothing if it is open. Throws a failure, and
 * stores its text in `WalletDb` for the screens.
 */
export function openWallet(chainId: string): Promise<void> {
  return enqueue(async () => {
    if (iDB.chain_id !== undefined && iDB.chain_id !== chainId) {
      keyring.lock()
      await closeWallet()
    }
    try {
      await openCurrentWallet(chainId)
      failedChain = undefined
    } catch (error) {
      failedChain = chainId
      if (WalletDb.getState().wallet === undefined) WalletDb.fail(messageOf(error))
      throw error
    }
  })
}

async function openCurrentWallet(chainId: string): Promise<void> {
  await WalletManagerStore.read(chainId)
  await listUnlisted(chainId).catch(error => console.error('Unlisted wallets were not looked for', error))
  const current = await readProperty<string | undefined>(chainId, 'current_wallet', 'default')
  // The name is empty after the last wallet has been deleted.
  const name = current ?? ''
  // Where there was no wallet, another page may have stored one since.
  if (iDB.wallet_name !== name || !WalletDb.getState().wallet) await openNamedWallet(chainId, name)
}

/** Adds stored wallets to the list that are missing there. They could neither be opened nor restored again. */
async function listUnlisted(chainId: string): Promise<void> {
  const { wallet_names, current_wallet } = WalletManagerStore.getState()
  const unlisted = await findUnlisted(chainId, wallet_names)
  if (unlisted.length === 0) return
  const state = { wallet_names: [...wallet_names, ...unlisted], current_wallet: current_wallet ?? unlisted[0] }
  await writeProperties(chainId, state)
  WalletManagerStore.set(state)
}

/** Opens a wallet's database in place of the current one. `remember` runs once it is open; if that fails, nothing changes. */
export async function openNamedWallet(chainId: string, name: string, remember = async () => {}): Promise<void> {
  const db = await connect(chainId, name, {
    onClaimed() {
      keyring.lock()
      // A page that deletes this wallet has removed it from the list before.
      closeWallet()
        .then(() => openWallet(chainId))
        .catch(console.error)
    },
    onEnded: () => reopen(),
  })
  const reopen = () => {
    enqueue(async () => {
      if (iDB.has(db)) await openNamedWallet(chainId, name)
    }).catch(error => console.error('The wallet could not be opened again', error))
  }
  try {
    const [wallet, keys] = await readWallet(db)
    await remember()
    await iDB.replace({ chainId, wallet: name, db, reopen }, () =>
      setOpenWallet(wallet ? withDates(wallet) : null, keys),
    )
  } catch (error) {
    db.close()
    throw error
  }
}

export function closeWallet(): Promise<void> {
  return iDB.replace(undefined, () => setOpenWallet(undefined, []))
}

function setOpenWallet(wallet: WalletTcomb | null | undefined, keys: readonly PrivateKeyTcomb[]): void {
  if (wallet) keepStorage().catch(error => console.warn('The browser may clear the keys when space is short', error))
  keyring.closeWallet()
  WalletDb.set(wallet)
  PrivateKeyStore.set(keys)
  try {
    if (wallet) WalletTcomb(wallet)
  } catch (error) {
    console.error('WalletDb format error', error)
  }
}

/** Asks the browser to keep what is stored even when space is short. */
async function keepStorage(): Promise<void> {
  const storage = globalThis.navigator?.storage
  if (storage?.persist && !(await storage.persisted())) await storage.persist()
}

const loads = new Set<() => Promise<void>>()

/** `load` runs when another wallet has been opened, and after each new connection. It must not wait for another switch. */
export function onWalletOpened(load: () => Promise<void>): void {
  loads.add(load)
}

/** Like `loadWalletData`, for tasks that are in the queue already. */
export async function loadWalletDataNow(): Promise<void> {
  const results = await Promise.allSettled([...loads].map(load => load()))
  for (const result of results) if (result.status === 'rejected') console.error('After opening a wallet', result.reason)
}

/** Runs the functions of `onWalletOpened`. To be called after each new connection, once the chain cache is reset. */
export function loadWalletData(): Promise<void> {
  return enqueue(loadWalletDataNow)
}
