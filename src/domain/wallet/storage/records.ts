/** A wallet as stored in `wallet` of its database. Stored wallets and backup files depend on every name here. */
export interface WalletTcomb {
  readonly public_name: string
  readonly created: Date
  readonly last_modified: Date
  readonly backup_date?: Date | null
  /** The public key whose seed is the password. Backup files are encrypted to it. */
  readonly password_pubkey: string
  readonly encryption_key: string
  readonly encrypted_brainkey?: string | null
  readonly brainkey_pubkey: string
  /** The index of the next unused key. */
  readonly brainkey_sequence: number
  readonly brainkey_backup_date?: Date | null
  readonly deposit_keys?: object | null
  readonly chain_id: string
}

/** Returns the record with `Date`s. Records from backup files have texts in their place. */
export function withDates(wallet: WalletTcomb): WalletTcomb {
  const { created, last_modified, backup_date, brainkey_backup_date } = wallet
  return {
    ...wallet,
    created: new Date(created),
    last_modified: new Date(last_modified),
    backup_date: backup_date ? new Date(backup_date) : null,
    brainkey_backup_date: brainkey_backup_date ? new Date(brainkey_backup_date) : null,
  }
}

/** Marks a key that is made from a new password: its account gets it later, or never. */
export const PASSWORD_KEY = 'password'

/** A key of the wallet, as stored in `private_keys`. */
export interface PrivateKeyTcomb {
  /** Set by IndexedDB. */
  readonly id?: number | null
  readonly pubkey: string
  /** `PASSWORD_KEY`, or none. */
  readonly label?: string | null
  readonly import_account_names?: readonly string[] | null
  /** Null for an imported key, which only a backup file can restore. */
  readonly brainkey_sequence?: number | null
  readonly encrypted_key: string
}

type Kind = 'text' | 'number' | 'date' | 'object' | 'array'

const fits: Readonly<Record<Kind, (value: unknown) => boolean>> = {
  text: value => typeof value === 'string',
  number: value => typeof value === 'number',
  date: value => value instanceof Date,
  object: value => typeof value === 'object' && value !== null && !Array.isArray(value),
  array: Array.isArray,
}

interface Field {
  readonly kind: Kind
  /** May be absent or null. */
  readonly optional?: true
}
type Schema<Fields> = { readonly [Name in keyof Required<Fields>]: Field }

/** Returns a check that copies the declared fields into a frozen record, with null for missing ones, and throws on wrong types. */
function schema<Fields extends object>(name: string, fields: Schema<Fields>): (record: unknown) => Fields {
  const entries = Object.entries<Field>(fields)
  const copies = new WeakMap<object, Fields>()

  function assertForm(values: Readonly<Record<string, unknown>>): asserts values is Fields & typeof values {
    for (const [field, { kind, optional }] of entries) {
      const value = values[field]
      if (!fits[kind](value) && !(optional && value === null)) throw new TypeError(`${name}.${field}: expected ${kind}`)
    }
  }

  return record => {
    if (typeof record !== 'object' || record === null) throw new TypeError(`${name}: expected a record`)
    const known = copies.get(record)
    if (known) return known
    const values: Readonly<Record<string, unknown>> = { ...record }
    const copy = Object.freeze(Object.fromEntries(entries.map(([field]) => [field, values[field] ?? null])))
    assertForm(copy)
    copies.set(copy, copy)
    return copy
  }
}

export const WalletTcomb = schema<WalletTcomb>('WalletTcomb', {
  public_name: { kind: 'text' },
  created: { kind: 'date' },
  last_modified: { kind: 'date' },
  backup_date: { kind: 'date', optional: true },
  password_pubkey: { kind: 'text' },
  encryption_key: { kind: 'text' },
  encrypted_brainkey: { kind: 'text', optional: true },
  brainkey_pubkey: { kind: 'text' },
  brainkey_sequence: { kind: 'number' },
  brainkey_backup_date: { kind: 'date', optional: true },
  deposit_keys: { kind: 'object', optional: true },
  chain_id: { kind: 'text' },
})

export const PrivateKeyTcomb = schema<PrivateKeyTcomb>('PrivateKeyTcomb', {
  id: { kind: 'number', optional: true },
  pubkey: { kind: 'text' },
  label: { kind: 'text', optional: true },
  import_account_names: { kind: 'array', optional: true },
  brainkey_sequence: { kind: 'number', optional: true },
  encrypted_key: { kind: 'text' },
})
