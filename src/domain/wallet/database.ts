/** What a backup holds: the records of the three stores, as they are stored. In a file, times are texts. */
export type WalletContent = { readonly [Store in BackupStore]?: readonly StoredRecord[] }

type BackupStore = 'wallet' | 'private_keys' | 'linked_accounts'
type StoredRecord = Readonly<Record<string, unknown>>

export interface LinkedAccount {
  readonly name: string
  readonly chainId: string
}

export interface SavedProperty<T> {
  read(): Promise<T>
  /** Reading gives the new value at once; it is stored 100 ms after the last change. */
  write(value: T): void
}

/**
 * A value that all wallets of a chain share. It stays with the chain that is connected at this call,
 * so ask for it anew whenever a wallet has been opened.
 */
export function savedProperty<T>(_name: string, _initial: T): SavedProperty<T> {
  throw new Error('savedProperty')
}

/** The database of the open wallet. */
export const iDB = {
  /** Refuses a name that is there already. */
  add_to_store(_store: 'linked_accounts', _account: LinkedAccount): Promise<void> {
    throw new Error('iDB')
  },
  remove_from_store(_store: 'linked_accounts', _name: string): Promise<void> {
    throw new Error('iDB')
  },
  load_data(_store: 'linked_accounts'): Promise<readonly LinkedAccount[]> {
    throw new Error('iDB')
  },
  backup(): Promise<WalletContent> {
    throw new Error('iDB')
  },
}
