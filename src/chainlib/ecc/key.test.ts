import { describe, expect, it, vi } from 'vitest'
import { brainKey, hash, key } from '.'

const entropy = 'x'.repeat(32)

describe('a brain key', () => {
  it('has single spaces between its words and keeps every other space inside', () => {
    expect(brainKey(' \u00a0one\t\ttwo\r\nThree\u00a0four \u3000')).toBe('one two Three\u00a0four')
    expect(brainKey('  ')).toBe('')
    expect(() => key.normalize_brainKey('  ')).toThrow('empty brain key')
  })

  it('gives a sequence of keys, which does not depend on its spaces', () => {
    const first = key.get_brainPrivateKey('one two')
    expect(first.toBuffer()).toEqual(hash.sha256(hash.sha512('one two 0')))
    expect(key.get_brainPrivateKey(' one \n two', 0).toHex()).toBe(first.toHex())
    expect(key.get_brainPrivateKey('one two', 1).toHex()).not.toBe(first.toHex())
    expect(() => key.get_brainPrivateKey('', -1)).toThrow('invalid sequence')
  })

  it('is suggested only from a complete dictionary', () => {
    const dictionary = Array.from({ length: 49744 }, (_, i) => `w${i}`).join(',')
    const words = key.suggest_brain_key(dictionary, entropy)
    expect(words).toMatch(/^(w\d+ ){15}w\d+$/)
    expect(new Set(words.split(' ')).size).toBeGreaterThan(12)
    expect(() => key.suggest_brain_key(undefined, entropy)).toThrow('expecting 49744 but got 2 dictionary words')
  })
})

it('generates different random bytes each time', () => {
  // Without this clock they would also differ by how long the entropy has been hashed.
  const clock = vi.spyOn(performance, 'now')
  for (const time of [0, 1000, 0, 1000]) clock.mockReturnValueOnce(time)
  expect(key.random32ByteBuffer(entropy)).not.toEqual(key.random32ByteBuffer(entropy))
  expect(key.get_random_key().toBuffer()).toHaveLength(32)
  expect(() => key.random32ByteBuffer(entropy.slice(1))).toThrow('expecting at least 32 bytes of entropy')
})

it('creates the same cipher again from a password and its checksum', () => {
  const { aes_private, checksum } = key.aes_checksum('correct horse')
  expect(checksum).toMatch(/^\d+,[0-9a-f]{8},[0-9a-f]{8}$/)
  expect(key.aes_private('correct horse', checksum).key).toEqual(aes_private.key)
  expect(() => key.aes_private('wrong horse', checksum)).toThrow('wrong password')
  expect(() => key.aes_private('correct horse', '1')).toThrow('wrong password')
})
