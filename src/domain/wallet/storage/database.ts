import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { unlessLost } from './openDatabase'
import type { PrivateKeyTcomb, WalletTcomb } from './records'
import { readProperty, writeProperties } from './rootDatabase'
import {
  type LinkedAccount,
  readWallet,
  WALLET_BACKUP_STORES,
  type WalletConnection,
  type WalletContent,
  type WalletTransaction,
  writeWallet,
} from './walletDatabase'

export type { WalletContent } from './walletDatabase'

/** Identifies a wallet by its chain and its name in the list. */
export interface WalletId {
  readonly chainId: string
  readonly wallet: string
}

interface OpenDatabase extends WalletId {
  readonly db: WalletConnection
  /** Opens the database again. Called after the platform has closed it. */
  reopen(): void
}

type Change = <Result>(work: (tx: WalletTransaction) => Promise<Result>) => Promise<Result>

/** The database of the open wallet. */
class InternalDatabase {
  #open: OpenDatabase | undefined
  readonly #tasks = new Set<Promise<unknown>>()

  /** Undefined while no database is open. */
  get chain_id(): string | undefined {
    return this.#open?.chainId
  }

  get wallet_name(): string | undefined {
    return this.#open?.wallet
  }

  /** Whether this connection is the current one. */
  has(db: WalletConnection): boolean {
    return this.#open?.db === db
  }

  /** Waits for running tasks, then replaces the database. `swap` runs synchronously with the change. */
  async replace(next: OpenDatabase | undefined, swap: () => void): Promise<void> {
    while (this.#tasks.size > 0) await Promise.allSettled(this.#tasks)
    this.#open?.db.close()
    this.#open = next
    swap()
  }

  /** Runs a task and keeps this database open until it ends. */
  async during<Result>(task: (change: Change) => Promise<Result>): Promise<Result> {
    const open = this.#current()
    const running = task(work => unlessLost(async () => writeWallet(open.db, work), open.reopen))
    this.#tasks.add(running)
    try {
      return await running
    } finally {
      this.#tasks.delete(running)
    }
  }

  /** Replaces all records at once: another wallet may be opened at any time. */
  async change_store(
    store: 'linked_accounts',
    change: (accounts: readonly LinkedAccount[]) => readonly LinkedAccount[],
  ): Promise<void> {
    await this.#use(async db => {
      const tx = db.transaction(store, 'readwrite')
      const changed = change(await tx.store.getAll())
      await Promise.all([tx.store.clear(), ...changed.map(account => tx.store.put(account)), tx.done])
    })
  }

  async load_data(store: 'linked_accounts'): Promise<readonly LinkedAccount[]> {
    return this.#use(db => db.getAll(store))
  }

  /** Returns the wallet's record, if there is one, and its keys. */
  load_wallet(): Promise<readonly [WalletTcomb | undefined, readonly PrivateKeyTcomb[]]> {
    return this.#use(readWallet)
  }

  async backup(): Promise<WalletContent> {
    const [wallet, private_keys, linked_accounts] = await this.#use(async db => {
      const tx = db.transaction(WALLET_BACKUP_STORES)
      return Promise.all([
        tx.objectStore('wallet').getAll(),
        tx.objectStore('private_keys').getAll(),
        tx.objectStore('linked_accounts').getAll(),
      ])
    })
    const backup_date = new Date().toISOString()
    return {
      wallet: wallet.map(record => ({ ...record, backup_date })),
      private_keys: private_keys.map(record => ({ ...record })),
      linked_accounts: linked_accounts.map(record => ({ ...record })),
    }
  }

  #current(): OpenDatabase {
    if (!this.#open) throw new UserError(text('wallet.not_open'))
    return this.#open
  }

  async #use<Result>(task: (db: WalletConnection) => Promise<Result>): Promise<Result> {
    const { db, reopen } = this.#current()
    return unlessLost(async () => task(db), reopen)
  }
}

export const iDB = new InternalDatabase()

export interface SavedProperty<T> {
  read(): Promise<T>
  /** Stores the value 100 ms after the last change. `read` returns it at once. */
  write(value: T): void
}

/** Pending writes, by chain and name. */
const unsaved = new Map<string, { readonly timer: ReturnType<typeof setTimeout>; save(): Promise<void> }>()

/**
 * A value that all wallets of a chain share. It stays with the chain whose wallet is open at this call,
 * so call it again whenever a wallet has been opened. While none is open, nothing is stored.
 */
export function savedProperty<T>(name: string, initial: T): SavedProperty<T> {
  const chainId = iDB.chain_id
  if (chainId === undefined) return { read: async () => initial, write() {} }
  const key = `${chainId} ${name}`

  async function flush(): Promise<void> {
    const waiting = unsaved.get(key)
    clearTimeout(waiting?.timer)
    unsaved.delete(key)
    await waiting?.save()
  }

  return {
    async read() {
      await flush()
      return readProperty(chainId, name, initial)
    },
    write(value) {
      clearTimeout(unsaved.get(key)?.timer)
      const timer = setTimeout(() => flush().catch(error => console.error(`${name} was not stored`, error)), 100)
      unsaved.set(key, { timer, save: () => writeProperties(chainId, { [name]: value }) })
    },
  }
}
