import type { PrivateKey } from '../../ecc'
import type { TransactionBuilder } from './TransactionBuilder'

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

/** Adds the keys that the node requires as signers, and `extraKeys`, which the node does not know about. */
export async function addWalletSigners(
  tr: TransactionBuilder,
  wallet: SigningWallet,
  extraKeys?: readonly string[],
): Promise<void> {
  const add = (key: string) => {
    const privateKey = wallet.getPrivateKey(key)
    if (!privateKey) throw new MissingKeyError(`Missing signing key for ${key}`)
    tr.add_signer(privateKey, key)
  }

  const extra = extraKeys ? wallet.getPubkeys_having_PrivateKey(extraKeys) : []
  if (extraKeys && extra.length === 0) throw new MissingKeyError('Missing signing key')
  for (const key of extra) add(key)

  const { pubkeys, addys } = await tr.get_potential_signatures()
  const held = wallet.getPubkeys_having_PrivateKey(pubkeys, addys)
  for (const key of await tr.get_required_signatures(held)) if (!extra.includes(key)) add(key)
}
