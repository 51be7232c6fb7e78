import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import { expect, it } from 'vitest'
import { lzmaAlone } from './lzmaAlone'

const text = '{"wallet":[]}'.repeat(3)
const bytes = new TextEncoder().encode(text)

it.each([
  ['usual settings', '5d00000100ffffffffffffffff003d888ae65432b9313d57bff6e8d3a49b77bb4dfffff97f2000'],
  ['other settings', '1200001000ffffffffffffffff003d88d04fd9ec571a3cf47ce60487434d6d551ffffff6de0000'],
])('reads what another coder has packed with %s', (_, packed) => {
  expect(new TextDecoder().decode(lzmaAlone.decompress(hexToBytes(packed)))).toBe(text)
})

it('writes the header that other phones know', () => {
  expect(bytesToHex(lzmaAlone.compress(bytes, 1).subarray(0, 13))).toBe('5d000001002700000000000000')
})

it.each([
  ['a cut header', '5d00000100'],
  ['properties that there are not', 'e1000001002700000000000000'],
  ['a dictionary of 1 GB', '5d000000402700000000000000'],
  ['no content', '5d000001000000000000000000'],
  ['content beyond 64 MB', '5d000001000100000400000000'],
])('refuses %s before it begins', (_, header) => {
  const data = lzmaAlone.compress(bytes, 1).subarray(13)
  expect(() => lzmaAlone.decompress(Uint8Array.of(...hexToBytes(header), ...data))).toThrow()
})

it('refuses another length than the header names', () => {
  const packed = lzmaAlone.compress(bytes, 1)
  packed[5] = 200
  expect(() => lzmaAlone.decompress(packed)).toThrow()
})

it('ends where a stream of open length has been cut', () => {
  const packed = lzmaAlone.compress(crypto.getRandomValues(new Uint8Array(90)), 1)
  packed.fill(0xff, 5, 13)
  expect(() => lzmaAlone.decompress(packed.subarray(0, 60))).toThrow()
})
