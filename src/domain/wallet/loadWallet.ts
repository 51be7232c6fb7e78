import { enqueue } from './enqueue'
import { keyring } from './keys/keyring'
import { PrivateKeyStore } from './keys/PrivateKeyStore'
import { iDB } from './storage/database'
import { type PrivateKeyTcomb, WalletTcomb, withDates } from './storage/records'
import { connect } from './storage/walletDatabase'
import { WalletDb } from './WalletDb'

/** Opens a wallet's database in place of the present one. `remember` runs once it is open; if that fails, nothing changes. */
export async function loadWallet(chainId: string, name: string, remember = async () => {}): Promise<void> {
  const db = await connect(chainId, name, {
    onClaimed() {
      keyring.lock()
      void closeWallet()
    },
    onEnded() {
      enqueue(() => reopen(chainId, name)).catch(error => console.error('The wallet could not be opened again', error))
    },
  })
  try {
    const [[wallet], keys] = await Promise.all([db.getAll('wallet', null, 1), db.getAll('private_keys')])
    await remember()
    await iDB.replace({ chainId, wallet: name, db }, () => hold(wallet && withDates(wallet), keys))
  } catch (error) {
    db.close()
    throw error
  }
}

async function reopen(chainId: string, name: string): Promise<void> {
  if (iDB.chain_id === chainId && iDB.wallet_name === name) await loadWallet(chainId, name)
}

export function closeWallet(): Promise<void> {
  return iDB.replace(undefined, () => hold(undefined, []))
}

function hold(wallet: WalletTcomb | undefined, keys: readonly PrivateKeyTcomb[]): void {
  keyring.closeWallet()
  WalletDb.hold(wallet)
  PrivateKeyStore.hold(keys)
  try {
    if (wallet) WalletTcomb(wallet)
  } catch (error) {
    console.error('WalletDb format error', error)
  }
}

const loads: (() => Promise<void>)[] = []

/** `load` runs whenever another wallet has been opened, and after each new connection. It must not wait for another switch. */
export function onWalletOpened(load: () => Promise<void>): void {
  loads.push(load)
}

export async function runLoads(): Promise<void> {
  const results = await Promise.allSettled(loads.map(load => load()))
  for (const result of results) if (result.status === 'rejected') console.error('After opening a wallet', result.reason)
}
