import { Aes, PrivateKey } from '@chainlib/ecc'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bench, describe } from 'vitest'

const reader = PrivateKey.fromSeed('reader')
const secretKey = reader.toBuffer()
const sender = PrivateKey.fromSeed('sender').toPublicKey()
const senderText = sender.toString()
const senderBytes = sender.toBuffer()
const nonce = '447692800000017'
const memo = Aes.encrypt_with_checksum(reader, sender, nonce, 'For the boat, with thanks')

// Wanted: the first memo at 0.8 of the curve library's rate, further ones at 50 times that rate.
describe('reading a memo', () => {
  bench('the shared secret alone, by the curve library', () => {
    secp256k1.getSharedSecret(secretKey, senderBytes)
  })
  bench('the first memo of a sender', () => {
    Aes.decrypt_with_checksum(new PrivateKey(reader.d), senderText, nonce, memo)
  })
  bench('a further memo of that sender', () => {
    Aes.decrypt_with_checksum(reader, senderText, nonce, memo)
  })
})
