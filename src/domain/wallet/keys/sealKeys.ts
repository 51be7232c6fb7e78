import { ChainConfig } from '@chainlib/ChainConfig'
import { PrivateKey } from '@chainlib/ecc'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import type { PrivateKeyTcomb } from '../storage/records'
import { keyring } from './keyring'

export interface ImportEntry {
  /** 64 hex digits. */
  readonly private_plainhex: string
  readonly import_account_names?: readonly string[] | null
  /** Derived when it is missing, which takes time. */
  readonly public_key_string?: string
}

/** How long the page may stand still, in ms. */
const SLICE = 12

/** Encrypts keys for the open wallet, each once. */
export async function sealKeys(entries: readonly ImportEntry[]): Promise<readonly PrivateKeyTcomb[]> {
  const records = new Map<string, PrivateKeyTcomb>()
  let paused = performance.now()
  for (const entry of entries) {
    const record = sealKey(entry)
    records.set(record.pubkey, record)
    if (performance.now() - paused < SLICE) continue
    await new Promise(resolve => setTimeout(resolve))
    paused = performance.now()
  }
  return [...records.values()]
}

function sealKey({ private_plainhex, import_account_names = null, public_key_string }: ImportEntry): PrivateKeyTcomb {
  const key = privateKey(private_plainhex)
  const prefix = ChainConfig.address_prefix
  const pubkey = public_key_string ?? key.toPublicKey().toString()
  if (!pubkey.startsWith(prefix)) throw new UserError(text('wallet.public_key_prefix', { prefix }))
  return { import_account_names, encrypted_key: keyring.seal(key.toBuffer()), pubkey }
}

function privateKey(hex: string): PrivateKey {
  try {
    return PrivateKey.fromHex(hex)
  } catch {
    // The cause would quote the key.
    throw new UserError(text('wallet.invalid_key'))
  }
}
