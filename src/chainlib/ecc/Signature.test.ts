/*
 * These tests cover single signing attempts from `ecdsa` and the `Signature` class that repeats
 * them until r and s are canonical. The attempts are compared with fixed values and with the
 * results of the curve library. The class is tested through signing, parsing, verifying and
 * recovering the signer's key, then on malformed input.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { describe, expect, it, vi } from 'vitest'
import { hash, PrivateKey, Signature } from '.'
import { sign } from './ecdsa'

const alice = PrivateKey.fromSeed('sender')
/**
 * Accepts every r and s, so that an attempt is not rejected for its form.
 */
const any = () => true

describe('one signing attempt', () => {
  it('uses the nonce of RFC 6979', () => {
    const signed = sign(hash.sha256('Satoshi Nakamoto'), 1n, 0, any)
    expect(signed?.r.toString(16)).toBe('934b1ea10a4b3c1757e2b0c017d0b6143ce3c9a7e6a4a49860d7a6ab210ee3d8')
    expect(signed?.s.toString(16)).toBe('2442ce9d2b916064108014783e923ec36b49743e2ffa1c4496f01a512aafd9e5')
  })

  it('does not reduce a digest beyond the group order, unlike the RFC', () => {
    // 32 bytes of 255 exceed the group order. The library reduces them before deriving the nonce,
    // so its r differs, yet the signature here still verifies.
    const digest = new Uint8Array(32).fill(255)
    const reduced = secp256k1.sign(digest, alice.toBuffer(), { prehash: false })
    const signed = sign(digest, alice.d, 0, any)
    expect(signed?.r).not.toBe(secp256k1.Signature.fromBytes(reduced).r)
    // Verification does not read the header, so 31 need not carry the right recovery id.
    expect(signed && new Signature(signed.r, signed.s, 31).verifyHash(digest, alice.toPublicKey())).toBe(true)
  })

  it('after the first uses the nonce of a longer digest, but signs the digest', () => {
    const digest = hash.sha256('pay')
    const signed = sign(digest, alice.d, 2, any)
    // Attempt 2 derives its nonce from the hash of the digest plus two zero bytes. r depends on
    // the nonce alone, so signing that hash directly gives the same r, though s differs.
    const other = secp256k1.sign(hash.sha256(Buffer.concat([digest, Buffer.alloc(2)])), alice.toBuffer(), {
      prehash: false,
    })
    expect(signed?.r).toBe(secp256k1.Signature.fromBytes(other).r)
    expect(signed && new Signature(signed.r, signed.s, 31).verifyHash(digest, alice.toPublicKey())).toBe(true)
  })
})

describe('a signature', () => {
  it('is canonical and deterministic, and the public key can be recovered', () => {
    // About half of all r values are too large to be canonical, so forty digests also exercise the
    // retries.
    for (let i = 0; i < 40; i++) {
      const digest = hash.sha256(`transaction ${i}`)
      const signature = Signature.signBufferSha256(digest, alice)
      const bytes = signature.toBuffer()
      for (const part of [bytes.subarray(1, 33), bytes.subarray(33)]) {
        expect(part[0]).toBeLessThan(0x80)
        // The first two bytes must make at least 0x0080, which puts the number at 2^247 or more.
        // With the line above, this is the range that signing accepts.
        expect((part[0] ?? 0) * 256 + (part[1] ?? 0)).toBeGreaterThanOrEqual(0x80)
      }
      expect(signature.recoverPublicKey(digest).toHex()).toBe(alice.toPublicKey().toHex())
      expect(signature.verifyHash(digest, alice.toPublicKey())).toBe(true)
      expect(signature.verifyHash(digest, PrivateKey.fromSeed('bob').toPublicKey())).toBe(false)
      expect(Signature.signBufferSha256(digest, alice).toHex()).toBe(signature.toHex())
    }
  })

  it('is parsed with and without the flag for compressed keys', () => {
    const bytes = Signature.sign('ß', alice).toBuffer()
    expect(Signature.fromBuffer(bytes).toBuffer()).toEqual(bytes)
    // Subtracting 4 turns a header of 31 to 34 into 27 to 30, with the same recovery id.
    const flagless = Signature.fromBuffer(Uint8Array.of((bytes[0] ?? 0) - 4, ...bytes.subarray(1)))
    expect(flagless.recoverPublicKeyFromBuffer(new TextEncoder().encode('ß')).toHex()).toBe(alice.toPublicKey().toHex())
  })

  it('logs a warning after ten attempts', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    // This text has no canonical signature in attempts 0 to 9, so the warning appears before
    // attempt 10. Signing is deterministic, so the number of attempts stays the same.
    Signature.sign('text 1404', alice)
    expect(warn.mock.calls).toEqual([['WARN: 10 attempts to find canonical signature']])
    warn.mockRestore()
  })

  // Parsing checks the length and header but not r and s, so this value can be built and fails
  // later.
  const zero = Signature.fromBuffer(Uint8Array.of(31, ...new Uint8Array(64)))
  // The headers 1a and 23 are 26 and 35, the nearest values outside the accepted range.
  it.each([
    ['a short digest to sign', () => Signature.signBufferSha256(new Uint8Array(31), alice), '32 byte buffer requred'],
    ['a short digest to verify', () => zero.verifyHash(new Uint8Array(20), alice.toPublicKey()), 'instead got 20'],
    ['64 bytes', () => Signature.fromBuffer(new Uint8Array(64)), 'Invalid signature length'],
    ['a header below 27', () => Signature.fromHex(`1a${'01'.repeat(64)}`), 'Invalid signature parameter'],
    ['a header above 34', () => Signature.fromHex(`23${'01'.repeat(64)}`), 'Invalid signature parameter'],
    ['r = 0', () => zero.recoverPublicKey(new Uint8Array(32)), 'Invalid r value'],
    ['s = 0', () => new Signature(1n, 0n, 31).recoverPublicKey(new Uint8Array(32)), 'Invalid s value'],
    ['an r without a point', () => new Signature(5n, 1n, 31).recoverPublicKey(new Uint8Array(32)), 'not a valid curve'],
  ])('refuses %s', (_, run, message) => {
    expect(run).toThrow(message)
  })

  it('with r = 0 is invalid', () => {
    // Verification answers false for an r out of range, whereas recovery throws.
    expect(zero.verifyHash(new Uint8Array(32), alice.toPublicKey())).toBe(false)
  })
})
