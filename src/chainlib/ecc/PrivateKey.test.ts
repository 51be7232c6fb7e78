/*
 * These tests fix the observable behaviour of private keys: reading and writing their text forms,
 * which inputs are refused, what leaks into output, and the secrets shared with a partner key.
 * Valid input makes a round trip through hex and WIF, while the refusals are matched on part of
 * the error message. The prefix in `ChainConfig` and the spies on `console` are shared state, so
 * they are reset after each test.
 */
import { inspect } from 'node:util'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { ChainConfig } from '../ChainConfig'
import { Aes, hash, PrivateKey, PublicKey } from '.'
import { checkedBase58 } from './checkedBase58'

const order = 'fffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141'
const hex = '0c28fca386c7a227600b2fe50b7cae11ec86d3bf1fbe471be89827e19d72aa1d'
const wif = '5HueCGU8rMjxEXxiPuD5BDku4MkFqeZyd4dZ1jvhTVqvbTLvyTJ'
/**
 * Takes the payload byte by byte, version included, so a test can build a text with a valid
 * checksum around a wrong payload.
 */
const wifOf = (...bytes: number[]) =>
  checkedBase58.encode(Uint8Array.from(bytes), data => hash.sha256(hash.sha256(data)), '')

afterEach(() => {
  vi.restoreAllMocks()
  ChainConfig.setPrefix()
})

describe('a private key', () => {
  it('reads and writes the import format', () => {
    expect(PrivateKey.fromWif(wif).toHex()).toBe(hex)
    expect(PrivateKey.fromHex(hex).toWif()).toBe(wif)
  })

  // The extra leading `1` decodes to a zero byte, which is then read as version 0 before the
  // checksum is looked at. The flag case has a valid checksum and fails later, on the 33 bytes
  // left after the version.
  it.each([
    ['of value 0', () => PrivateKey.fromHex('00'.repeat(32)), 'out of range'],
    ['as large as the group order', () => PrivateKey.fromHex(order), 'out of range'],
    ['of more than 32 bytes', () => PrivateKey.fromHex(`${hex}01`), 'instead got 33'],
    ['without bytes', () => PrivateKey.fromHex(''), 'Empty buffer'],
    ['with a compression flag', () => PrivateKey.fromWif(wifOf(128, ...Buffer.from(`${hex}01`, 'hex'))), 'got 33'],
    ['of another version', () => PrivateKey.fromWif(`1${wif}`), 'Expected version 128, instead got 0'],
    ['with a typo', () => PrivateKey.fromWif(wif.replace('Hue', 'HuE')), 'Checksum did not match'],
    ['as an empty text', () => PrivateKey.fromWif(''), 'Expected version 128'],
  ])('is refused %s', (_, make, message) => {
    // The case without bytes warns about the length before it throws.
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    expect(make).toThrow(message)
  })

  it('may have fewer bytes, with a warning that does not contain them', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    // Dropping the first byte leaves 31, read as a big-endian number, so `toHex` pads the front
    // with `00`.
    expect(PrivateKey.fromHex(hex.slice(2)).toHex()).toBe(`00${hex.slice(2)}`)
    expect(warn.mock.lastCall?.[0]).toBe('WARN: Expecting 32 bytes, instead got 31, stack trace:')
    expect(String(warn.mock.lastCall)).not.toContain(hex.slice(2, 10))
  })

  it('does not appear in logs, JSON and errors', () => {
    const key = PrivateKey.fromHex(hex)
    // Fills the caches for the public key and the shared coordinate, so that the checks below
    // cover them too.
    key.get_shared_secret(key.toPublicKey())
    const cipher = Aes.fromSeed('secret')
    expect(JSON.stringify({ key, cipher })).toBe('{"key":{},"cipher":{}}')
    expect(inspect({ key, cipher }, { showHidden: true, depth: 9 })).not.toMatch(/\d{3}/)
    // The refused value must not show up in the message, neither as hex nor as the decimal digits
    // of a bigint.
    expect(() => PrivateKey.fromHex(order)).not.toThrow(/ffff|\d{9}/)
  })
})

describe('a shared secret', () => {
  const sender = PrivateKey.fromSeed('sender')
  // The x coordinate that these two share begins with a zero byte.
  const recipient = PrivateKey.fromSeed('recipient 106')

  it('is the same for both keys, in both forms', () => {
    for (const legacy of [false, true]) {
      expect(sender.get_shared_secret(recipient.toPublicKey(), legacy)).toEqual(
        recipient.get_shared_secret(sender.toPublicKey().toString(), legacy),
      )
    }
  })

  it('of the legacy form leaves out leading zero bytes', () => {
    const x = recipient.toPublicKey().Q?.multiply(sender.d).toBytes().subarray(1) ?? new Uint8Array()
    // Without a leading zero byte both forms would hash the same bytes, and the test would prove
    // nothing.
    expect(x[0]).toBe(0)
    expect(sender.get_shared_secret(recipient.toPublicKey())).toEqual(hash.sha512(x))
    expect(sender.get_shared_secret(recipient.toPublicKey(), true)).toEqual(hash.sha512(x.subarray(1)))
  })

  it('requires the current prefix, also for a cached key', () => {
    const text = recipient.toPublicKey().toString()
    // Caches the coordinate under the GPH prefix and this text. After the change of prefix the
    // cache name differs, so the text is parsed again and refused.
    sender.get_shared_secret(text)
    ChainConfig.setPrefix('BTS')
    expect(() => sender.get_shared_secret(text)).toThrow('Expecting key to begin with BTS, instead got GPH')
    expect(() => sender.get_shared_secret(new PublicKey())).toThrow()
  })
})
