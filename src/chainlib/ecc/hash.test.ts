import { expect, it } from 'vitest'
import { hash } from '.'

it.each([
  ['sha1', hash.sha1('abc', 'hex'), 'a9993e364706816aba3e25717850c26c9cd0d89d'],
  ['sha256', hash.sha256('abc', 'hex'), 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad'],
  ['sha256 in Base64', hash.sha256('abc', 'base64'), 'ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0='],
  ['sha512', hash.sha512('abc', 'hex').slice(0, 32), 'ddaf35a193617abacc417349ae204131'],
  ['ripemd160', Buffer.from(hash.ripemd160('abc')).toString('hex'), '8eb208f7e05d987a9b044a8e98c6b087f15a0bfc'],
  [
    'HMAC-SHA256, whose key comes second',
    Buffer.from(hash.HmacSHA256('what do ya want for nothing?', 'Jefe')).toString('hex'),
    '5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843',
  ],
  ['text as UTF-8', hash.sha256('é', 'hex'), hash.sha256(Uint8Array.of(0xc3, 0xa9), 'hex')],
  ['a text of one character a byte', hash.sha1('abc', 'binary').slice(0, 3), '\xa9\x99\x3e'],
])('%s', (_, found, expected) => {
  expect(found).toBe(expected)
})
