import { PrivateKey } from '@chainlib/ecc'
import { mapInSlices } from '@core/mapInSlices'
import { visibleText } from '@core/visibleText'
import type { ImportEntry } from '@domain/wallet/keys/PrivateKeyStore'
import { text } from './text'

export type FoundKey = ImportEntry & { readonly public_key_string: string }

export interface FoundKeys {
  readonly valid: readonly FoundKey[]
  /** Number of texts that look like keys, but have a typing error. */
  readonly invalid: number
}

/** Returns the private keys that a text contains. */
export async function findKeys(typed: string): Promise<FoundKeys> {
  const matches = visibleText(typed).match(/5[HJK][1-9A-Za-z]{49}/g) ?? []
  const valid = (await mapInSlices(matches, readKey)).flat()
  return { valid, invalid: matches.length - valid.length }
}

function readKey(wif: string): readonly FoundKey[] {
  try {
    const key = PrivateKey.fromWif(wif)
    const public_key_string = key.toPublicKey().toString()
    return [{ private_plainhex: key.toHex(), import_account_names: [], public_key_string }]
  } catch {
    return []
  }
}

/** "Found 1 valid and 2 invalid keys." */
export function describeKeys({ valid: { length: valid }, invalid }: FoundKeys): string {
  const isSingle = valid <= 1 && invalid <= 1
  if (valid && invalid) return text(isSingle ? 'keys.found_both_one' : 'keys.found_both', { valid, invalid })
  if (valid) return text(isSingle ? 'keys.found_valid_one' : 'keys.found_valid', { valid })
  if (invalid) return text(isSingle ? 'keys.found_invalid_one' : 'keys.found_invalid', { invalid })
  return text('keys.found_none')
}
