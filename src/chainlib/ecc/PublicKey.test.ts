/*
 * These tests cover public keys as text, bytes and addresses, and the derivation of child keys.
 * Most start from one key made from a fixed seed, and compare two independent ways to the same
 * result. The prefix is global state that some tests change, so it is reset after each one.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { afterEach, describe, expect, it } from 'vitest'
import { ChainConfig } from '../ChainConfig'
import { Address, hash, key, PrivateKey, PublicKey } from '.'
import { checkedBase58 } from './checkedBase58'

const alice = PrivateKey.fromSeed('alice').toPublicKey()
/**
 * Base58 writes each leading zero byte as `1`, so the 33 zero bytes of the null key become 33
 * ones, followed by the characters of the checksum.
 */
const nullText = `GPH${'1'.repeat(33)}4T1Anm`

afterEach(() => ChainConfig.setPrefix())

describe('the text of a public key', () => {
  it('is parsed, also as hex of its characters', () => {
    const text = alice.toString()
    expect(text).toMatch(/^GPH.{50}$/)
    expect(PublicKey.fromStringOrThrow(text).toHex()).toBe(alice.toHex())
    expect(PublicKey.fromPublicKeyStringHex(Buffer.from(text).toString('hex'))?.toHex()).toBe(alice.toHex())
  })

  it('begins with the prefix of the network', () => {
    const old = alice.toString()
    ChainConfig.setPrefix('BTS')
    expect(alice.toString()).toBe(old.replace('GPH', 'BTS'))
    expect(() => PublicKey.fromStringOrThrow(old)).toThrow('Expecting key to begin with BTS, instead got GPH')
  })

  it('exists for the null key', () => {
    const none = PublicKey.fromBuffer(new Uint8Array(33))
    expect(none.toString()).toBe(nullText)
    expect(PublicKey.fromStringOrThrow(nullText).Q).toBeUndefined()
    // The null key has 33 bytes even when the uncompressed form is asked for.
    expect(none.toBuffer(false)).toEqual(new Uint8Array(33))
    expect(() => none.toUncompressed()).toThrow()
  })

  const text = alice.toString()
  // The cases fail at successive stages: prefix, alphabet, checksum, curve. The prefix alone
  // leaves no bytes to hold a checksum. The last two cases have a valid checksum and are refused
  // when the payload is read as a point.
  it.each([
    ['another prefix', text.toLowerCase(), 'Expecting key to begin with GPH, instead got gph'],
    ['a changed character', `${text.slice(0, -1)}${text.endsWith('2') ? '3' : '2'}`, 'Checksum did not match'],
    ['the prefix alone', 'GPH', 'Checksum did not match'],
    ['a foreign character', text.replace(/.$/, '0'), 'Unknown letter'],
    ['a point off the curve', checkedBase58.encode(offCurve(), hash.ripemd160, 'GPH'), 'bad point'],
    ['an address', alice.toAddressString(), 'bad point'],
  ])('is refused with %s', (_, wrong, message) => {
    expect(() => PublicKey.fromStringOrThrow(wrong)).toThrow(message)
    // The same texts give null here, because this variant catches the error.
    expect(PublicKey.fromPublicKeyString(wrong)).toBeNull()
  })
})

function offCurve(): Uint8Array {
  const bytes = alice.toBuffer(false)
  // Byte 64 is the last one of y in the uncompressed form. For a given x just two values of y are
  // on the curve, so changing the lowest bit leaves it.
  bytes[64] = (bytes[64] ?? 0) ^ 1
  return bytes
}

it('serializes a key in the form from which it was parsed', () => {
  const long = PublicKey.fromBuffer(alice.toBuffer(false))
  expect(long.toBuffer()).toHaveLength(65)
  expect(long.toBuffer(true)).toEqual(alice.toBuffer())
  // The address is a hash of the serialized bytes, so one point has different addresses in its 33
  // and 65 byte forms.
  expect(long.toBlockchainAddress()).not.toEqual(alice.toBlockchainAddress())
})

it('derives the same child as the private key', () => {
  const offset = hash.sha256('offset')
  // The private side adds the hash to its number, and the public side adds that multiple of the
  // base point. Both hash the same compressed key and offset, so the results must match.
  expect(alice.child(offset).toHex()).toBe(PrivateKey.fromSeed('alice').child(offset).toPublicKey().toHex())
  expect(() => alice.child(offset.subarray(1))).toThrow('offset length')
})

describe('addresses', () => {
  it('are five for each key, the last one the short address', () => {
    const addresses = key.addresses(alice.toString('BTS'), 'BTS')
    expect(new Set(addresses).size).toBe(5)
    expect(addresses[4]).toBe(Address.fromBuffer(alice.toBuffer()).toString('BTS'))
    expect(addresses[1]).toBe(Address.fromPublic(alice, true, 256).toString('BTS'))
    // The prefix argument also applies to the key that is read, not just to the addresses
    // returned.
    expect(() => key.addresses(alice.toString('GPH'), 'BTS')).toThrow('Expecting key to begin with BTS')
  })

  it('are parsed, but not public keys', () => {
    const text = alice.toAddressString()
    expect(Address.fromString(text).toBuffer()).toEqual(alice.toBlockchainAddress())
    // The key's text passes the prefix and checksum checks, so the payload length is what tells it
    // from an address.
    expect(() => Address.fromString(alice.toString())).toThrow('Expecting an address of 20 bytes, instead got 33')
  })

  it('of the legacy kind are derived from Base58Check addresses', () => {
    // Published values: the public key of the private key 1, and its address of version 0.
    const one = PublicKey.fromPoint(secp256k1.Point.BASE)
    // Decoding drops the four check bytes, but the legacy address hashes them too, so they are
    // computed again and appended below.
    const known = checkedBase58.decode('1BgGZ9tcN4rm9KBzDn7KprQz87SZ26SAMH', data => hash.sha256(hash.sha256(data)), '')
    const check = hash.sha256(hash.sha256(known)).subarray(0, 4)
    expect(Address.fromPublic(one, true, 0).toBuffer()).toEqual(hash.ripemd160(Buffer.concat([known, check])))
    expect(one.toPtsAddy()).toMatch(/^P.{33}$/)
  })
})
