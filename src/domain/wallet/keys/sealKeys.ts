import { ChainConfig } from '@chainlib/ChainConfig'
import { PrivateKey } from '@chainlib/ecc'
import { text } from '@core/i18n/text'
import { mapInSlices } from '@core/mapInSlices'
import { UserError } from '@core/UserError'
import type { PASSWORD_KEY, PrivateKeyTcomb } from '../storage/records'
import { keyring } from './keyring'

export interface ImportEntry {
  /** The private key as 64 hex digits. */
  readonly private_plainhex: string
  readonly import_account_names?: readonly string[] | null
  /** The public key. Derived if it is missing, which is slow. */
  readonly public_key_string?: string
  readonly label?: typeof PASSWORD_KEY
}

/** Encrypts keys for the open wallet, each once. */
export async function sealKeys(entries: readonly ImportEntry[]): Promise<readonly PrivateKeyTcomb[]> {
  const records = await mapInSlices(entries, sealKey)
  return [...new Map(records.map(record => [record.pubkey, record])).values()]
}

function sealKey({
  private_plainhex,
  import_account_names = null,
  public_key_string,
  ...label
}: ImportEntry): PrivateKeyTcomb {
  const key = privateKey(private_plainhex)
  const prefix = ChainConfig.address_prefix
  const pubkey = public_key_string ?? key.toPublicKey().toString()
  if (!pubkey.startsWith(prefix)) throw new UserError(text('wallet.public_key_prefix', { prefix }))
  return { import_account_names, encrypted_key: keyring.seal(key.toBuffer()), pubkey, ...label }
}

function privateKey(hex: string): PrivateKey {
  try {
    return PrivateKey.fromHex(hex)
  } catch {
    // Without the cause, whose message contains the key.
    throw new UserError(text('wallet.invalid_key'))
  }
}
