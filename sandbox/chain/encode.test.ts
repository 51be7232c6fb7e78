import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { Bytes } from './Bytes.ts'
import {
  accountOptions,
  asset,
  authority,
  type Encoder,
  hex,
  int64,
  memo,
  record,
  set,
  text,
  time,
  uint32,
  voteId,
} from './encode.ts'
import { operation } from './operations.ts'
import { keyOfSeed } from './signatures.ts'

const written = <T>(form: Encoder<T>, value: unknown) => {
  const out = new Bytes()
  form(value, out)
  return out.all().toString('hex')
}

const key = keyOfSeed('a')
const keyHex = written(memo, { from: key, to: key, nonce: 0, message: '' }).slice(0, 66)
const core = (amount: number | string) => ({ amount, asset_id: '1.3.0' })
const noOne = { weight_threshold: 1, account_auths: [], key_auths: [[key, 1]], address_auths: [] }

test.each<[string, Encoder<unknown>, unknown, string]>([
  ['a 64-bit number below 0', int64, '-1', 'ffffffffffffffff'],
  ['a text, counted in bytes', text, 'héllo', '0668c3a96c6c6f'],
  ['hex digits with their count', hex, '0A0b', '020a0b'],
  ['a time', time, '2018-01-01T00:00:00', '007a495a'],
  ['a vote', voteId, '1:5', '01050000'],
  ['votes by their number alone', set(voteId, () => 0), ['2:16777215'], '0102ffffff'],
  ['an amount', asset, core(0), '000000000000000000'],
  ['an asset with a large number', asset, { amount: 1, asset_id: '1.3.4354' }, '01000000000000008222'],
  ['an authority', authority, noOne, `010000000001${keyHex}010000`],
  [
    'accounts by number, whatever the order of their texts',
    authority,
    {
      ...noOne,
      key_auths: [],
      account_auths: [
        ['1.2.10', 5],
        ['1.2.9', 1],
      ],
    },
    '010000000209' + '0100' + '0a' + '0500' + '0000',
  ],
  [
    'options whose votes stand in the order of their ids',
    accountOptions,
    {
      memo_key: key,
      voting_account: '1.2.5',
      num_witness: 0,
      num_committee: 0,
      votes: ['1:10', '0:3', '2:7'],
      extensions: [],
    },
    `${keyHex}0500000000030003000002070000010a000000`,
  ],
  [
    'a payment',
    operation,
    [0, { fee: core(0), from: '1.2.17', to: '1.2.18', amount: core('100000'), extensions: [] }],
    '00' + '000000000000000000' + '1112' + 'a08601000000000000' + '0000',
  ],
  [
    'a position that names a ratio',
    operation,
    [
      3,
      {
        fee: core(1),
        funding_account: '1.2.17',
        delta_collateral: core(5),
        delta_debt: { amount: -6, asset_id: '1.3.113' },
        extensions: { target_collateral_ratio: 1_750 },
      },
    ],
    '0301000000000000000011' + '050000000000000000' + 'faffffffffffffff71' + '0100d606',
  ],
  [
    'a new pegged asset',
    operation,
    [
      10,
      {
        fee: core(1),
        issuer: '1.2.17',
        symbol: 'ABC',
        precision: 5,
        common_options: {
          max_supply: '1000000000000000',
          market_fee_percent: 10,
          max_market_fee: 5,
          issuer_permissions: 79,
          flags: 1,
          core_exchange_rate: { base: core(5), quote: { amount: 7, asset_id: '1.3.1' } },
          whitelist_authorities: ['1.2.10', '1.2.9'],
          blacklist_authorities: [],
          whitelist_markets: ['1.3.113'],
          blacklist_markets: [],
          description: 'é',
          extensions: [],
        },
        bitasset_opts: {
          feed_lifetime_sec: 86_400,
          minimum_feeds: 1,
          force_settlement_delay_sec: 86_400,
          force_settlement_offset_percent: 100,
          maximum_force_settlement_volume: 2_000,
          short_backing_asset: '1.3.0',
          extensions: [],
        },
        is_prediction_market: false,
        extensions: [],
      },
    ],
    '0a010000000000000000110341424305' +
      '0080c6a47e8d03000a0005000000000000004f000100' +
      '050000000000000000070000000000000001' +
      '02090a0001710002c3a900' +
      '018051010001805101006400d0070000' +
      '0000',
  ],
])('encodes %s', (_, form, value, bytes) => {
  expect(written(form, value)).toBe(bytes)
})

test('sorts keys by their digests', () => {
  const keys = ['a', 'b', 'c', 'd', 'e', 'f'].map(keyOfSeed)
  const bytes = written(authority, { ...noOne, key_auths: keys.map(key => [key, 1]) })
  const order = [...bytes.slice(12).matchAll(/(.{66})0100/g)].map(([, key = '']) => digestOf(key))
  expect(order).toHaveLength(6)
  expect(order).toEqual([...order].sort())
})

test.each<[Encoder<unknown>, unknown, string]>([
  [record({ a: uint32, b: text }), { a: 1 }, 'b is missing'],
  [record({ a: uint32 }), { a: 1, c: 1 }, 'c is unknown'],
  [record({ a: uint32 }), { a: 2 ** 32 }, 'a must be a whole number of 32 bits'],
  [asset, core('9223372036854775808'), 'amount must be a number of 64 bits'],
  [asset, { amount: 1, asset_id: '1.2.0' }, 'asset_id must be an id 1.3.n'],
  [
    authority,
    {
      ...noOne,
      key_auths: [
        [key, 1],
        [key, 2],
      ],
    },
    'key_auths must be a list without duplicates',
  ],
  [operation, [0, { fee: core(0) }], 'transfer: from is missing'],
  [operation, [17, {}], 'this node takes no asset_settle'],
])('refuses incomplete and wrong values', (form, value, reason) => {
  expect(() => written(form, value)).toThrow(reason)
})

function digestOf(key: string): string {
  const inner = createHash('sha512').update(key, 'hex').digest()
  return createHash('ripemd160').update(inner).digest('hex')
}
