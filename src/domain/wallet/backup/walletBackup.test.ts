import { ChainConfig } from '@chainlib/ChainConfig'
import { Aes, PrivateKey } from '@chainlib/ecc'
import { concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { beforeAll, describe, expect, it, vi } from 'vitest'
import { makeBackupFile, readBackupFile } from '../../../../sandbox/wallet/backupFile'
import { storedWallet } from '../../../../sandbox/wallet/storedWallet'
import { codeUnits } from './codeUnits'
import { lzmaAlone } from './lzmaAlone'
import { createWalletBackup, decryptWalletBackup } from './walletBackup'

const password = 'the wallet password'
const key = PrivateKey.fromSeed(password)
const publicKey = key.toPublicKey().toString('BTS')
const content = {
  wallet: [{ public_name: 'default', created: '2019-03-04T05:06:07.089Z', password_pubkey: publicKey }],
  private_keys: Array.from({ length: 300 }, (_, id) => ({ id, pubkey: `BTS${PrivateKey.fromSeed(`${id}`).toHex()}` })),
  linked_accounts: [{ name: 'alice', chainId: '' }],
}

beforeAll(() => ChainConfig.setPrefix('BTS'))

describe('a backup file', () => {
  it('made here opens on another phone, and each is another file', async () => {
    const [file, other] = await Promise.all([
      createWalletBackup(publicKey, content),
      createWalletBackup(publicKey, content),
    ])
    expect(readBackupFile(Buffer.from(file), password)).toEqual(content)
    expect(other).not.toEqual(file)
  })

  it('made on another phone opens here', async () => {
    const stored = storedWallet({ chainId: 'a', version: 2, password, brainKey: 'words', keys: { first: ['alice'] } })
    expect(await decryptWalletBackup(key, makeBackupFile(stored))).toEqual({
      wallet: [{ ...stored.wallet, created: '2019-03-04T05:06:07.089Z', last_modified: '2019-03-04T05:06:07.089Z' }],
      private_keys: [{ id: 1, ...stored.private_keys[0] }],
      linked_accounts: stored.linked_accounts,
    })
  })

  it('keeps every text as it is', async () => {
    const odd = { wallet: [{ label: '\0 é 钱包 😀 \ud800' }] }
    expect(await decryptWalletBackup(key, await createWalletBackup(publicKey, odd))).toEqual(odd)
    expect(codeUnits.toBytes('\0a钱😀')).toEqual(hexToBytes('c08061e992b1eda0bdedb880'))
  })

  const sealed = (packed: Uint8Array) =>
    concatBytes(key.toPublicKey().toBuffer(), Aes.encrypt_with_checksum(key, key.toPublicKey(), '', packed))
  const packed = (text: string) => lzmaAlone.compress(new TextEncoder().encode(text), 1)

  it.each<[what: string, reason: string, file: () => Uint8Array]>([
    ['shorter than its key', 'Invalid backup file', () => new Uint8Array(32)],
    ['that begins with no key', 'Invalid backup file', () => new Uint8Array(200).fill(7)],
    ['that begins with the null key', 'invalid_decryption_key', () => new Uint8Array(200)],
    ['without content', 'invalid_decryption_key', () => key.toPublicKey().toBuffer()],
    ['of another password', 'invalid_decryption_key', () => makeBackupFile(storedElsewhere)],
    ['whose content is not packed', 'Error decompressing wallet', () => sealed(new Uint8Array(40))],
    ['without JSON', 'Error parsing wallet json', () => sealed(packed('{"wallet":'))],
    ['with something else than records', 'Error parsing wallet json', () => sealed(packed('{"wallet":[7]}'))],
  ])('%s is refused', async (_, reason, file) => {
    await expect(decryptWalletBackup(key, file())).rejects.toThrow(reason)
  })
  const storedElsewhere = storedWallet({ chainId: 'a', version: 2, password: 'another', brainKey: 'words', keys: {} })

  it.each([
    ['cut off', 'Error decompressing wallet', () => packed('{}').subarray(0, 9)],
    ['another content', 'Error parsing wallet json', () => packed('{}')],
  ])('is not made if what the compression returned is %s', async (_, reason, damaged) => {
    const result = damaged()
    vi.spyOn(lzmaAlone, 'compress').mockReturnValueOnce(result)
    await expect(createWalletBackup(publicKey, content)).rejects.toThrow(reason)
  })

  it('is refused when one of its bytes has changed', async () => {
    const file = await createWalletBackup(publicKey, content)
    for (const at of [33, 1000, file.length - 1]) {
      const damaged = file.map((byte, index) => (index === at ? byte ^ 1 : byte))
      await expect(decryptWalletBackup(key, damaged)).rejects.toThrow('invalid_decryption_key')
    }
  })
})
