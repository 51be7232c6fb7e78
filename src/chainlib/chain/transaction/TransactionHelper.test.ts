import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PrivateKey, Signature } from '../../ecc'
import { ops } from '../../serializer/records'
import { TransactionHelper } from './TransactionHelper'

beforeEach(() => {
  vi.useFakeTimers({ now: 1_500_000_000_500 })
})
afterEach(() => {
  vi.useRealTimers()
})

test('a nonce is the time and a byte that counts up', () => {
  const nonces = Array.from({ length: 257 }, () => BigInt(TransactionHelper.unique_nonce_uint64()))
  expect(new Set(nonces.map(nonce => nonce >> 8n))).toEqual(new Set([1_500_000_000_500n]))
  const bytes = nonces.map(nonce => Number(nonce & 255n))
  expect(bytes.slice(1)).toEqual(bytes.slice(0, -1).map(byte => (byte + 1) % 256))
})

test('expiries count from the local clock', () => {
  expect(TransactionHelper.expire_in_min(2)).toBe(1_500_000_121)
  expect(TransactionHelper.seconds_from_now(5)).toBe(1_500_000_006)
})

test('the instance of an id', () => {
  expect(TransactionHelper.instance('1.2.345')).toBe('345')
  expect(TransactionHelper.instance('1.11.345')).toBe('345')
})

test('signatures are in the order of the keys', () => {
  const keys = ['a', 'b'].map(PrivateKey.fromSeed)
  const tr = { ref_block_num: 1, ref_block_prefix: 2, expiration: 3, operations: [] }
  const { signatures } = TransactionHelper.signed_tr_json(tr, keys)
  const signers = Array.from(Object(signatures), hex =>
    String(Signature.fromHex(String(hex)).recoverPublicKeyFromBuffer(ops.transaction.toBuffer(tr))),
  )
  expect(signers).toEqual(keys.map(key => String(key.toPublicKey())))
})

test('every record has a default value', () => {
  for (const name of Object.keys(ops)) expect(() => TransactionHelper.new_operation(name), name).not.toThrow()
  expect(() => TransactionHelper.new_operation('none')).toThrow('unknown serializer_operation_type none')
})
