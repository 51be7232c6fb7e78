import { BaseStore } from '@core/BaseStore'
import type { PrivateKeyTcomb } from './records'

interface State {
  /** The stored keys of the open wallet, by public key. */
  readonly keys: ReadonlyMap<string, PrivateKeyTcomb>
}

export const PrivateKeyStore = new (class extends BaseStore<State> {
  /** Whether the user has this key, in the wallet or by the login, open or locked. */
  readonly hasKey = (_publicKey: string): boolean => false
})({ keys: new Map() })

export interface ImportEntry {
  /** 64 hex digits. */
  readonly private_plainhex: string
  readonly import_account_names?: readonly string[] | null
  /** Derived when it is missing, which takes time. */
  readonly public_key_string?: string
}

/** Stores keys in the open wallet: all that it does not hold yet, or none. */
export function importKeys(_entries: readonly ImportEntry[]): Promise<{ added: number; known: number }> {
  throw new Error('importKeys')
}
