import { describe, expect, it } from 'vitest'
import { Aes, hash, PrivateKey } from '.'

const utf8 = (text: string) => new TextEncoder().encode(text)
const fromHex = (hex: string) => new Uint8Array(Buffer.from(hex, 'hex'))
const toHex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')

const sender = PrivateKey.fromSeed('sender')
const recipient = PrivateKey.fromSeed('recipient 106')

describe('messages between two keys', () => {
  const service = PrivateKey.fromSeed('sandbox service memo key')
  const harbor = PrivateKey.fromSeed('harbor-7activequiet-lantern-19')

  it('use the keys of the sandbox services', () => {
    expect(service.toPublicKey().toString('BTS')).toBe('BTS5nfWKdyCDXsibPW6GZPCegSH6pG6Fyk8bGpJ6wAYUeV1hCsqpL')
    expect(harbor.toPublicKey().toString('BTS')).toBe('BTS6k9BL5hbhjwrvEJXkw9EjXBcQ1dD9ZsAzQmXzxdTc9uyN8Wdco')
  })

  it.each([
    [
      '{"btsAccount":"harbor-7","realName":"陈 晓"}',
      '447692800000017',
      '76e5ea89d81e3ea229aaa0c4496f55eafbb820e1f77ca3a866daacd26f5722c8bc76bcb07e25f3e1990902ce6e7d497de617fab9f99191b4b1e6ab71728b0538',
    ],
    ['harbor-7', '447692800000017', 'f565746853cccdfa12d4f6cd0b29f5b0'],
    ['session-5c1', '447692800000274', '196b83e502a01751eaca97bb7cdbd8c2'],
  ])('%s', (text, nonce, cipher) => {
    expect(toHex(Aes.encrypt_with_checksum(harbor, service.toPublicKey(), nonce, utf8(text)))).toBe(cipher)
    const read = Aes.decrypt_with_checksum(service, harbor.toPublicKey().toString(), nonce, cipher)
    expect(new TextDecoder().decode(read)).toBe(text)
  })

  it('can only be decrypted by sender and recipient', () => {
    const cipher = Aes.encrypt_with_checksum(sender, recipient.toPublicKey(), 7, 'hello')
    expect(Aes.decrypt_with_checksum(sender, recipient.toPublicKey(), '7', cipher)).toEqual(utf8('hello'))
    expect(Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), 7n, cipher)).toEqual(utf8('hello'))
    expect(() => Aes.decrypt_with_checksum(harbor, sender.toPublicKey(), 7, cipher)).toThrow()
    expect(() => Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), '007', cipher)).toThrow()
    expect(() => Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), 7, '')).toThrow('Missing cipher text')
  })

  it('of old wallets need the legacy form, new ones the current form', () => {
    const seed = `7${toHex(sender.get_shared_secret(recipient.toPublicKey(), true))}`
    const old = Aes.fromSeed(seed).encrypt(Buffer.concat([hash.sha256('old').subarray(0, 4), utf8('old')]))
    const read = (cipher: Uint8Array, legacy: boolean) =>
      Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), 7, cipher, legacy)
    expect(read(old, true)).toEqual(utf8('old'))
    expect(() => read(old, false)).toThrow()
    expect(() => read(Aes.encrypt_with_checksum(sender, recipient.toPublicKey(), 7, 'new'), true)).toThrow()
  })

  it('are refused if their checksum does not match, as after a wrong key with a valid padding', () => {
    const seed = `7${toHex(sender.get_shared_secret(recipient.toPublicKey()))}`
    const cipher = Aes.fromSeed(seed).encrypt(Buffer.concat([hash.sha256('other').subarray(0, 4), utf8('hello')]))
    expect(() => Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), 7, cipher)).toThrow('Invalid key')
  })

  it('may be empty, and may have no nonce', () => {
    const cipher = Aes.encrypt_with_checksum(sender, recipient.toPublicKey(), undefined, '')
    expect(cipher).toHaveLength(16)
    expect(Aes.encrypt_with_checksum(sender, recipient.toPublicKey(), '', '')).toEqual(cipher)
    expect(Aes.encrypt_with_checksum(sender, recipient.toPublicKey(), 0, '')).not.toEqual(cipher)
    expect(Aes.decrypt_with_checksum(recipient, sender.toPublicKey(), null, cipher)).toHaveLength(0)
  })
})

describe('the cipher', () => {
  const aes = Aes.fromSeed('seed')

  it('is AES-256 in CBC mode', () => {
    const published = new Aes(
      fromHex('000102030405060708090a0b0c0d0e0f'),
      fromHex('603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4'),
    )
    const cipher = published.encryptHex('6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51')
    expect(cipher.slice(0, 64)).toBe('f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d')
  })

  it('takes key and vector from the digest of its seed', () => {
    const digest = hash.sha512('seed')
    for (const same of [aes, Aes.fromSeed(utf8('seed')), Aes.fromSha512(toHex(digest)), Aes.fromBuffer(digest)]) {
      expect(same.key).toEqual(digest.subarray(0, 32))
      expect(same.iv).toEqual(digest.subarray(32, 48))
    }
  })

  it.each([
    [0, 16],
    [15, 16],
    [16, 32],
  ])('encrypts %i bytes to %i and decrypts them', (plain, cipher) => {
    const bytes = new Uint8Array(plain).fill(7)
    expect(aes.encrypt(bytes)).toHaveLength(cipher)
    expect(aes.decrypt(aes.encrypt(bytes))).toEqual(bytes)
  })

  it('takes text with one byte for each character, and refuses other text', () => {
    expect(aes.encrypt('é')).toEqual(aes.encrypt(Uint8Array.of(0xe9)))
    expect(aes.decryptHexToText(aes.encryptToHex('é'))).toBe('é')
    expect(aes.decryptHexToText(aes.encryptHex(toHex(utf8('晓'))), 'utf8')).toBe('晓')
    expect(() => aes.encrypt('晓')).toThrow('above 255')
  })

  it.each([
    ['a short digest', () => Aes.fromSha512('0'.repeat(127)), 'should be 128 characters long, instead got 127'],
    ['no cipher text', () => aes.decryptHex(''), 'Missing cipher text'],
    ['half a block', () => aes.decrypt(new Uint8Array(8)), 'multiple of 16'],
    ['a broken padding', () => aes.decrypt(new Uint8Array(16)), 'bad decrypt'],
  ])('refuses %s', (_, run, message) => {
    expect(run).toThrow(message)
  })

  it('throws after clear', () => {
    const cleared = Aes.fromSeed('seed')
    const cipher = cleared.encryptToHex('text')
    cleared.clear()
    expect(cleared.key).toBeUndefined()
    expect(() => cleared.encrypt('text')).toThrow('cleared')
    expect(() => cleared.decryptHex(cipher)).toThrow('cleared')
  })
})
