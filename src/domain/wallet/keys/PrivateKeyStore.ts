import { BaseStore } from '@core/BaseStore'
import { storage } from '@core/storage'
import { iDB } from '../storage/database'
import { PrivateKeyTcomb } from '../storage/records'
import { setBackupRecommended, type WalletTransaction } from '../storage/walletDatabase'
import { patchWallet, WalletDb } from '../WalletDb'
import { AddressIndex } from './AddressIndex'
import { keyring } from './keyring'
import { type ImportEntry, sealKeys } from './sealKeys'

export type { ImportEntry } from './sealKeys'

interface State {
  /** The stored keys of the open wallet, by public key. */
  readonly keys: ReadonlyMap<string, PrivateKeyTcomb>
}

/** Announced to the other open pages once keys are stored. */
export const KEYS_STORED = 'keysStored'

class Store extends BaseStore<State> {
  constructor() {
    super({ keys: new Map() })
    keyring.records(() => this.getState().keys)
  }

  /** Whether the user has this key, in the wallet or by the login, open or locked. */
  readonly hasKey = (publicKey: string): boolean => this.getState().keys.has(publicKey) || keyring.isOfLogin(publicKey)

  /** Replaces the keys by those of another wallet. */
  set(records: readonly PrivateKeyTcomb[]): void {
    this.setState({ keys: new Map() })
    void this.add(records)
  }

  /** Adds keys that this page has just stored in the open wallet's database. Resolves when their addresses are known too. */
  addStored(records: readonly PrivateKeyTcomb[]): Promise<void> {
    storage.announce(KEYS_STORED)
    return this.add(records)
  }

  /** Adds keys that were read from the open wallet's database. */
  add(records: readonly PrivateKeyTcomb[]): Promise<void> {
    const added = records.flatMap(readKey).map(key => [key.pubkey, key] as const)
    this.setState({ keys: new Map([...this.getState().keys, ...added]) })
    // Only signatures by address need them, and the next start derives them again.
    return AddressIndex.addAll(added.map(([pubkey]) => pubkey)).catch(error =>
      console.error('The addresses of new keys are not known', error),
    )
  }
}

export const PrivateKeyStore = new Store()

/** Returns the key of a record, or none if it is damaged. The record stays in the database. */
function readKey(record: PrivateKeyTcomb): readonly PrivateKeyTcomb[] {
  try {
    return [PrivateKeyTcomb(record)]
  } catch (error) {
    console.error('A stored key cannot be used', error)
    return []
  }
}

/** Stores the keys that are missing. Returns all of them as they are stored, and how many were missing. */
export async function storeKeys(
  tx: WalletTransaction,
  records: readonly PrivateKeyTcomb[],
): Promise<{ stored: readonly PrivateKeyTcomb[]; added: number }> {
  // The index is unique: adding a stored key would abort the transaction.
  const store = tx.objectStore('private_keys')
  const known = await Promise.all(records.map(({ pubkey }) => store.index('by_pubkey').get(pubkey)))
  const stored = await Promise.all(
    records.map(async (record, i) => known[i] ?? { ...record, id: await store.add(record) }),
  )
  return { stored, added: known.filter(record => !record).length }
}

/** Stores keys in the open wallet, all of them or none. */
export async function importKeys(entries: readonly ImportEntry[]): Promise<{ added: number; known: number }> {
  const { added, indexed } = await iDB.during(async change => {
    const records = await sealKeys(entries)
    const { stored, added, wallet } = await change(async tx => {
      const keys = await storeKeys(tx, records)
      await setBackupRecommended(tx, true)
      return { ...keys, wallet: keys.added > 0 ? await patchWallet(tx, () => ({})) : undefined }
    })
    if (wallet) WalletDb.set(wallet)
    return { added, indexed: PrivateKeyStore.addStored(stored) }
  })
  await indexed
  return { added, known: entries.length - added }
}
