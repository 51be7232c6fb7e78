import { withTimeout } from '@chainlib/withTimeout'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { type DBSchema, deleteDB, type IDBPDatabase, type IDBPTransaction, unwrap, wrap } from 'idb'
import { needsRoom, openDatabase } from './openDatabase'
import type { PrivateKeyTcomb, WalletTcomb } from './records'

// Stored wallets depend on the name, version and stores of this database.

const DELETION_TIMEOUT_MS = 5000
const LIST_TIMEOUT_MS = 2000
const noList = new Error('The browser does not list its databases')

const databaseName = (chainId: string, wallet: string) => `vantrix_v2_${chainId.slice(0, 6)}_${wallet}`

export const WALLET_BACKUP_STORES = ['wallet', 'private_keys', 'linked_accounts'] as const
type StoredRecord = Readonly<Record<string, unknown>>

/** The content of a backup: the records of three stores, as they are stored. In a file, times are texts. */
export type WalletContent = { readonly [Store in (typeof WALLET_BACKUP_STORES)[number]]?: readonly StoredRecord[] }

/** An account that the user has had with the wallet. No account gets here because a node names it. */
export interface LinkedAccount {
  readonly name: string
  /** Empty in some old records, which then are of the wallet's chain. */
  readonly chainId: string
  /** When the user last opened it, in ms since 1970. 0 since a log-out from this wallet. Old records lack it. */
  readonly usedAt?: number
}

interface WalletStores extends DBSchema {
  wallet: { key: string; value: WalletTcomb }
  private_keys: { key: number; value: PrivateKeyTcomb; indexes: { by_pubkey: string } }
  linked_accounts: { key: string; value: LinkedAccount }
  /** Not part of a backup. */
  cached_properties: { key: string; value: { name: string; value: unknown } }
}

export type WalletConnection = IDBPDatabase<WalletStores>
const changing: ('wallet' | 'private_keys' | 'cached_properties')[] = ['wallet', 'private_keys', 'cached_properties']
export type WalletTransaction = IDBPTransaction<WalletStores, typeof changing, 'readwrite'>

interface Closings {
  /** Called when another page deletes the database or opens it in a later version. */
  onClaimed?(): void
  /** Called when the platform has closed the connection. Phones do so to hidden pages. */
  onEnded?(): void
}

export async function connect(chainId: string, wallet: string, closings: Closings = {}): Promise<WalletConnection> {
  const db = await openDatabase<WalletStores>(databaseName(chainId, wallet), 2, {
    upgrade(fresh, version) {
      if (version < 1) {
        fresh.createObjectStore('wallet', { keyPath: 'public_name' })
        const keys = fresh.createObjectStore('private_keys', { keyPath: 'id', autoIncrement: true })
        keys.createIndex('by_pubkey', 'pubkey', { unique: true })
        fresh.createObjectStore('linked_accounts', { keyPath: 'name' })
      }
      if (version < 2) fresh.createObjectStore('cached_properties', { keyPath: 'name' })
    },
    blocking() {
      db.close()
      closings.onClaimed?.()
    },
    terminated: () => closings.onEnded?.(),
  })
  return db
}

/**
 * Deletes a database. Returns false if a suspended page blocks that: the browser then does it when that page wakes up or
 * closes.
 */
export async function deleteWalletDatabase(chainId: string, wallet: string): Promise<boolean> {
  const held = new Promise<false>(resolve => setTimeout(resolve, DELETION_TIMEOUT_MS, false))
  return Promise.race([deleteDB(databaseName(chainId, wallet)).then(() => true), held])
}

/**
 * Returns the wallets of a chain that are stored but not in its list, after an interrupted restore or deletion. Returns none
 * in browsers without `indexedDB.databases`.
 */
export async function findUnlisted(chainId: string, listed: readonly string[]): Promise<readonly string[]> {
  const beginning = databaseName(chainId, '')
  const stored = indexedDB.databases ? await withTimeout(indexedDB.databases(), LIST_TIMEOUT_MS, noList) : []
  const names = stored.flatMap(({ name = '' }) => (name.startsWith(beginning) ? [name.slice(beginning.length)] : []))
  const candidates = names.filter(name => name !== '' && !listed.includes(name))
  const found = await Promise.all(candidates.map(name => holdsWallet(chainId, name)))
  return candidates.filter((_, index) => found[index])
}

async function holdsWallet(chainId: string, wallet: string): Promise<boolean> {
  return withClosedWallet(chainId, wallet, async db => (await db.count('wallet')) > 0)
}

/** Opens the database of a wallet that is not open, for one task. */
export async function withClosedWallet<Result>(
  chainId: string,
  wallet: string,
  task: (db: WalletConnection) => Promise<Result>,
): Promise<Result> {
  const db = await connect(chainId, wallet)
  try {
    return await task(db)
  } finally {
    db.close()
  }
}

/** Commits the changes of `work`, or aborts if it throws. Awaiting anything but its requests ends the transaction. */
async function transact<Transaction extends { readonly done: Promise<void>; abort(): void }, Result>(
  tx: Transaction,
  work: (tx: Transaction) => Promise<Result>,
): Promise<Result> {
  const worked = work(tx).catch(error => {
    abort(tx)
    throw error
  })
  const [result] = await needsRoom(() => Promise.all([worked, tx.done]))
  return result
}

function abort(tx: { abort(): void }): void {
  try {
    tx.abort()
  } catch {
    // A failed request has aborted it already.
  }
}

/** Returns the record of the wallet that a database holds, if any, and its keys. */
export async function readWallet(
  db: WalletConnection,
): Promise<readonly [WalletTcomb | undefined, readonly PrivateKeyTcomb[]]> {
  const [[wallet], keys] = await Promise.all([db.getAll('wallet', null, 1), db.getAll('private_keys')])
  return [wallet, keys]
}

export function writeWallet<Result>(
  db: WalletConnection,
  work: (tx: WalletTransaction) => Promise<Result>,
): Promise<Result> {
  return transact(db.transaction(changing, 'readwrite'), work)
}

/** Records whether the wallet has keys that only a backup file can restore. */
export async function setBackupRecommended(tx: WalletTransaction, value: boolean): Promise<void> {
  await tx.objectStore('cached_properties').put({ name: 'backup_recommended', value })
}

/**
 * Stores a wallet in a database that has none, and keeps the accounts that are linked there. Returns a function that removes
 * it again.
 */
export async function storeNewWallet(
  chainId: string,
  wallet: string,
  content: WalletContent,
): Promise<() => Promise<void>> {
  /** Untyped, because the records of a backup are stored unchanged. */
  function change<Result>(work: (stores: ReturnType<typeof storesOf>) => Promise<Result>): Promise<Result> {
    return withClosedWallet(chainId, wallet, db =>
      transact(wrap(unwrap(db)).transaction(WALLET_BACKUP_STORES, 'readwrite'), tx => work(storesOf(tx))),
    )
  }

  const linked = await change(async ({ wallets, keys, accounts }) => {
    if ((await wallets.count()) > 0 || (await keys.count()) > 0) throw new UserError(text('wallet.name_taken'))
    const known = await accounts.getAllKeys()
    const missing = (content.linked_accounts ?? []).filter(({ name }) => !known.some(key => key === name))
    await Promise.all([
      ...(content.wallet ?? []).map(record => wallets.put(record)),
      ...(content.private_keys ?? []).map(record => keys.put(record)),
      ...missing.map(record => accounts.put(record)),
    ])
    return missing
  })
  return () =>
    change(async ({ wallets, keys, accounts }) => {
      await Promise.all([wallets.clear(), keys.clear(), ...linked.map(({ name }) => accounts.delete(String(name)))])
    })
}

function storesOf(tx: IDBPTransaction<unknown, typeof WALLET_BACKUP_STORES, 'readwrite'>) {
  return {
    wallets: tx.objectStore('wallet'),
    keys: tx.objectStore('private_keys'),
    accounts: tx.objectStore('linked_accounts'),
  }
}
