import { ChainConfig } from '@chainlib/ChainConfig'
import { PrivateKey } from '@chainlib/ecc'
import { createWalletBackup, decryptWalletBackup } from '@domain/wallet/backup/walletBackup'
import { compress, decompress } from 'lzma1'
import { bench, describe } from 'vitest'

ChainConfig.setPrefix('BTS')
const key = PrivateKey.fromSeed('password')
const publicKey = key.toPublicKey().toString()
const private_keys = Array.from({ length: 1000 }, (_, id) => {
  const secret = PrivateKey.fromSeed(`${id}`)
  return { id, pubkey: secret.toPublicKey().toString(), encrypted_key: secret.toHex() + secret.toHex().slice(32) }
})
const content = { wallet: [{ public_name: 'bench' }], private_keys, linked_accounts: [] }
const bytes = new TextEncoder().encode(JSON.stringify(content))
const packed = compress(bytes, 1)
const file = await createWalletBackup(publicKey, content)

// Wanted: no more than the bare coder takes, and 300 ms for the key that a file is encrypted with.
describe('a backup of 1,000 keys', () => {
  bench('packed by the bare coder', () => {
    compress(bytes, 1)
  })
  bench('written', () => createWalletBackup(publicKey, content).then(() => {}))
  bench('unpacked by the bare coder', () => {
    decompress(packed)
  })
  bench('opened', () => decryptWalletBackup(key, file).then(() => {}))
})
