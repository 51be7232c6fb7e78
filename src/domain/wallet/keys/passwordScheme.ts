import { Aes, key, PrivateKey } from '@chainlib/ecc'
import type { WalletTcomb } from '../storage/records'

// Stored wallets and backup files depend on these steps: the password encrypts a random secret, which encrypts the brain key
// and the private keys. The password itself is not stored.

interface NewWallet {
  readonly name: string
  readonly password: string
  /** The brain key in normal form. */
  readonly brainKey: string
  readonly chainId: string
  /** Whether the user has typed the brain key, and so has a copy of it. */
  readonly isBrainKeyKept: boolean
}

function publicKeyOf(seed: string): string {
  return PrivateKey.fromSeed(seed).toPublicKey().toString()
}

export function sealWallet({ name, password, brainKey, chainId, isBrainKeyKept }: NewWallet): WalletTcomb {
  const secret = key.get_random_key().toBuffer()
  const now = new Date()
  return {
    public_name: name,
    created: now,
    last_modified: now,
    backup_date: null,
    password_pubkey: publicKeyOf(password),
    encryption_key: Aes.fromSeed(password).encryptToHex(secret),
    encrypted_brainkey: Aes.fromSeed(secret).encryptToHex(new TextEncoder().encode(brainKey)),
    brainkey_pubkey: publicKeyOf(brainKey),
    brainkey_sequence: 0,
    brainkey_backup_date: isBrainKeyKept ? now : null,
    chain_id: chainId,
  }
}

/** Returns the cipher of the wallet's keys if the password is right and the record is sound. */
export function openCipher(wallet: WalletTcomb, password: string): Aes | undefined {
  if (publicKeyOf(password) !== wallet.password_pubkey) return undefined
  try {
    return Aes.fromSeed(Aes.fromSeed(password).decryptHexToBuffer(wallet.encryption_key))
  } catch (error) {
    console.error('The wallet record is damaged', error)
    return undefined
  }
}

/** Brain keys are stored as UTF-8. Older records have one byte for each character. */
export function brainKeyText(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return String.fromCharCode(...bytes)
  }
}
