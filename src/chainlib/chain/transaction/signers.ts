import type { PrivateKey } from '../../ecc'
import type { TransactionBuilder } from './TransactionBuilder'

/** Keys and addresses that could sign a transaction. */
export interface PotentialSigners {
  readonly pubkeys: readonly string[]
  readonly addys: readonly string[]
}

export type Signer = readonly [privateKey: PrivateKey, publicKey: string]

/** Gives access to private keys. */
export interface SigningWallet {
  /** Returns those of the public keys, and of the keys of the addresses, whose private key the wallet has. */
  getPubkeys_having_PrivateKey(pubkeys: readonly string[], addys?: readonly string[]): readonly string[]
  getPrivateKey(pubkey: string): PrivateKey | null | undefined
}

/** The wallet does not have a private key that is needed to sign. */
export class MissingKeyError extends Error {
  override readonly name = 'MissingKeyError'
}

/**
 * Returns the keys that the node requires to sign, and `extraKeys`, which the node does not know about. The wallet may lock while the
 * node answers.
 */
export async function findSigners(
  tr: TransactionBuilder,
  wallet: SigningWallet,
  { pubkeys, addys }: PotentialSigners,
  extraKeys?: readonly string[],
): Promise<readonly Signer[]> {
  const extra = extraKeys ? wallet.getPubkeys_having_PrivateKey(extraKeys) : []
  if (extraKeys && extra.length === 0) throw new MissingKeyError('Missing signing key')
  const held = wallet.getPubkeys_having_PrivateKey(pubkeys, addys)
  const privateKeys = new Map([...extra, ...held].map(key => [key, wallet.getPrivateKey(key)]))
  const required = await tr.get_required_signatures(held)
  return [...new Set([...extra, ...required])].map(key => {
    const privateKey = privateKeys.get(key)
    if (!privateKey) throw new MissingKeyError(`Missing signing key for ${key}`)
    return [privateKey, key]
  })
}

/** Adds the signers that `findSigners` returns. */
export async function addWalletSigners(
  tr: TransactionBuilder,
  wallet: SigningWallet,
  extraKeys?: readonly string[],
): Promise<void> {
  tr.add_signers(await findSigners(tr, wallet, await tr.get_potential_signatures(), extraKeys))
}
