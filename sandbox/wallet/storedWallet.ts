import { createCipheriv } from 'node:crypto'
import { hash, keyOfSeed } from '../chain/signatures.ts'

interface Options {
  readonly chainId: string
  /** Version of the database. The first releases wrote version 1. */
  readonly version: 1 | 2
  readonly password: string
  readonly brainKey: string
  /** By the seed of a private key, which is its SHA-256: the accounts that the key was imported for. */
  readonly keys: Readonly<Record<string, readonly string[]>>
  readonly name?: string
}

/** Creates what a phone stores of a wallet, with Node's own ciphers and digests. */
export function storedWallet({ chainId, version, password, brainKey, keys, name = 'default' }: Options) {
  const secret = hash('sha256', `secret of ${name}`)
  const created = new Date('2019-03-04T05:06:07.089Z')
  const chain = chainId.slice(0, 6)
  return {
    version,
    root: `vantrix_db_${chain}`,
    properties: [
      { name: 'current_wallet', value: name },
      { name: 'wallet_names', value: [name] },
    ],
    database: `vantrix_v2_${chain}_${name}`,
    wallet: {
      public_name: name,
      created,
      last_modified: created,
      backup_date: null,
      password_pubkey: keyOfSeed(password),
      encryption_key: encrypt(password, secret),
      encrypted_brainkey: encrypt(secret, Buffer.from(brainKey, 'latin1')),
      brainkey_pubkey: keyOfSeed(brainKey),
      brainkey_sequence: 0,
      brainkey_backup_date: null,
      chain_id: chainId,
    },
    private_keys: Object.entries(keys).map(([seed, import_account_names]) => ({
      pubkey: keyOfSeed(seed),
      import_account_names,
      brainkey_sequence: null,
      encrypted_key: encrypt(secret, hash('sha256', seed)),
    })),
    linked_accounts: [...new Set(Object.values(keys).flat())].map(account => ({ name: account, chainId })),
  }
}

function encrypt(seed: string | Buffer, plain: Buffer): string {
  const digest = hash('sha512', seed)
  const cipher = createCipheriv('aes-256-cbc', digest.subarray(0, 32), digest.subarray(32, 48))
  return Buffer.concat([cipher.update(plain), cipher.final()]).toString('hex')
}

/** Runs in the page, so it can use only its argument: `page.evaluate(writeStoredWallet, storedWallet(…))`. */
export async function writeStoredWallet(stored: ReturnType<typeof storedWallet>): Promise<void> {
  function open(name: string, version: number, upgrade: (db: IDBDatabase) => void): Promise<IDBDatabase> {
    return new Promise((resolve, reject) => {
      const request = indexedDB.open(name, version)
      request.onupgradeneeded = () => upgrade(request.result)
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(request.error)
    })
  }

  function write(db: IDBDatabase, records: Readonly<Record<string, readonly object[]>>): Promise<void> {
    return new Promise((resolve, reject) => {
      const tx = db.transaction(Object.keys(records), 'readwrite')
      for (const [store, rows] of Object.entries(records)) for (const row of rows) tx.objectStore(store).add(row)
      tx.oncomplete = () => {
        db.close()
        resolve()
      }
      tx.onabort = () => reject(tx.error)
    })
  }

  const root = await open(stored.root, 1, db => db.createObjectStore('properties', { keyPath: 'name' }))
  await write(root, { properties: stored.properties })
  const database = await open(stored.database, stored.version, db => {
    db.createObjectStore('wallet', { keyPath: 'public_name' })
    db.createObjectStore('private_keys', { keyPath: 'id', autoIncrement: true }).createIndex('by_pubkey', 'pubkey', {
      unique: true,
    })
    db.createObjectStore('linked_accounts', { keyPath: 'name' })
    if (stored.version > 1) db.createObjectStore('cached_properties', { keyPath: 'name' })
  })
  const { wallet, private_keys, linked_accounts } = stored
  await write(database, { wallet: [wallet], private_keys, linked_accounts })
}
