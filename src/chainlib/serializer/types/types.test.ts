import { bytesToHex } from '@noble/hashes/utils.js'
import { describe, expect, it } from 'vitest'
import { PrivateKey } from '../../ecc'
import { ByteBuffer } from '../ByteBuffer'
import { fp } from '../FastParser'
import { Serializer, type SerializerType } from '../Serializer'
import { types } from '.'

const { array, bytes, extension, map, optional, protocol_id_type, set, static_variant, uint16 } = types
const account = protocol_id_type('account')
const nullKey = 'GPH1111111111111111111111111111111114T1Anm'

function write(type: SerializerType, value: unknown): string {
  const b = new ByteBuffer()
  type.appendByteBuffer(b, value)
  b.position = 0
  return b.toHex()
}

describe('values are converted between JSON and bytes', () => {
  const ratio = extension([{ name: 'target_collateral_ratio', type: uint16 }])
  const cases: readonly (readonly [name: string, type: SerializerType, given: unknown, hex: string, json?: unknown])[] =
    [
      ['uint8', types.uint8, 255, 'ff'],
      ['uint8 from text', types.uint8, '7', '07', 7],
      ['uint16', types.uint16, 1, '0100'],
      ['uint32', types.uint32, 1, '01000000'],
      ['varint32', types.varint32, 0, '00'],
      ['varint32', types.varint32, 127, '7f'],
      ['varint32', types.varint32, 128, '8001'],
      ['varint32', types.varint32, 300, 'ac02'],
      ['varint32', types.varint32, 16384, '808001'],
      ['varint32', types.varint32, 2 ** 31 - 1, 'ffffffff07'],
      ['varint32', types.varint32, -1, 'ffffffff0f'],
      ['varint32', types.varint32, -(2 ** 31), '8080808008'],
      ['int64', types.int64, -1, 'ffffffffffffffff', '-1'],
      ['int64', types.int64, '9007199254740993', '0100000000002000'],
      ['uint64', types.uint64, '18446744073709551615', 'ffffffffffffffff'],
      ['string', types.string, 'héllo', '0668c3a96c6c6f'],
      ['string with a byte order mark', types.string, '\ufeffa', '04efbbbf61'],
      ['bytes with a count', bytes(), '0A0b', '020a0b', '0a0b'],
      ['bytes', bytes(2), '0a0b', '0a0b'],
      ['bool', types.bool, true, '01'],
      ['bool from text', types.bool, '0', '00', false],
      ['bool from a number', types.bool, 2, '01', true],
      ['time without a zone', types.time_point_sec, '2018-01-01T00:00:00', '007a495a'],
      ['time in UTC', types.time_point_sec, '2018-01-01T00:00:00Z', '007a495a', '2018-01-01T00:00:00'],
      ['time elsewhere', types.time_point_sec, '2018-01-01T08:00:00+08:00', '007a495a', '2018-01-01T00:00:00'],
      ['date', types.time_point_sec, new Date(1514764800999), '007a495a', '2018-01-01T00:00:00'],
      ['last time', types.time_point_sec, 0xffffffff, 'ffffffff', '2106-02-07T06:28:15'],
      ['account id', account, '1.2.17', '11'],
      ['account id as a number', account, 17, '11', '1.2.17'],
      ['account id as digits', account, '17', '11', '1.2.17'],
      ['largest account id', account, '1.2.4294967295', 'ffffffff0f'],
      ['id of a kind without a number', protocol_id_type('fba_accumulator'), 5, '05', 5],
      ['any id', types.object_id_type, '1.2.17', '1100000000000201'],
      ['any id', types.object_id_type, '2.1.0', '0000000000000102'],
      ['vote', types.vote_id, '1:5', '01050000'],
      ['vote as its parts', types.vote_id, { type: 2, id: 16777215 }, '02ffffff', '2:16777215'],
      ['null key', types.public_key, nullKey, '00'.repeat(33)],
      ['absent set', set(types.void), undefined, '00', []],
      ['absent value', optional(uint16), undefined, '00', undefined],
      ['present value', optional(uint16), 5, '010500'],
      ['variant', static_variant([types.void, uint16]), [1, 5], '010500'],
      ['extension', ratio, { target_collateral_ratio: 200 }, '0100c800'],
      ['absent extension', ratio, undefined, '00'],
      ['bytes in ascending order', array(bytes(1)), ['20', '1f'], '021f20', ['1f', '20']],
      ['ids: bytes by number, JSON by text', set(account), ['1.2.9', '1.2.10'], '02090a', ['1.2.10', '1.2.9']],
      [
        'votes by id',
        set(types.vote_id),
        ['1:10', '0:3', '2:7'],
        '0300030000020700000' + '10a0000',
        ['0:3', '2:7', '1:10'],
      ],
      [
        'map by key',
        map(account, uint16),
        [
          [5, 1],
          [2, 1],
        ],
        '0202010005' + '0100',
        [
          ['1.2.2', 1],
          ['1.2.5', 1],
        ],
      ],
      [
        'variants as given',
        array(static_variant([uint16, uint16])),
        [
          [1, 0],
          [0, 0],
        ],
        '02010000000000',
      ],
    ]

  for (const [name, type, given, hex, json = given] of cases) {
    it(`${name}: ${hex}`, () => {
      expect(write(type, given), 'from JSON').toBe(hex)
      const value = type.fromObject(given)
      expect(write(type, value), 'from the internal value').toBe(hex)
      expect(type.toObject(value)).toEqual(json)
      const b = ByteBuffer.fromHex(hex)
      expect(type.toObject(type.fromByteBuffer(b))).toEqual(json)
      expect(b.position).toBe(hex.length / 2)
    })
  }
})

it('sorts public keys by their digests', () => {
  const keys = ['a', 'b', 'c', 'd'].map(seed => PrivateKey.fromSeed(seed).toPublicKey())
  const digests = keys.map(key => [bytesToHex(key.toBlockchainAddress()), key.toHex()] as const)
  const ordered = [...digests].sort(([a], [b]) => (a < b ? -1 : 1)).map(([, key]) => key)
  expect(ordered).not.toEqual([...ordered].sort())
  expect(write(set(types.public_key), keys)).toBe(`04${ordered.join('')}`)
  expect(write(set(types.public_key), keys.map(String))).toBe(`04${ordered.join('')}`)
})

it('sorts addresses by their texts', () => {
  const addresses = ['a', 'b', 'c', 'd'].map(seed => PrivateKey.fromSeed(seed).toPublicKey().toAddressString())
  const ordered = [...addresses].sort()
  expect(ordered).not.toEqual(addresses)
  expect(set(types.address).toObject(addresses)).toEqual(ordered)
})

describe('fromObject refuses invalid values', () => {
  const cases: readonly (readonly [name: string, type: SerializerType, given: unknown, reason: string | RegExp])[] = [
    ['uint8', types.uint8, 256, 'out of range 256 uint8 256 256'],
    ['uint8', types.uint8, '12a', 'whole number required'],
    ['uint8', types.uint8, '1.5', 'whole number required'],
    ['varint32', types.varint32, 2 ** 31, 'out of range 2147483648 uint32 2147483648 2147483648'],
    ['int64', types.int64, 2 ** 53, 'overflow  9007199254740992'],
    ['int64', types.int64, 2n ** 63n, 'overflow'],
    ['int64', types.int64, '12abc', 'overflow'],
    ['int64', types.int64, null, 'value required'],
    ['uint64', types.uint64, '-0', 'unsigned required'],
    ['uint64', types.uint64, -1n, 'unsigned required'],
    ['string', types.string, 5, 'string required'],
    ['bytes', bytes(2), '0a', '2 bytes required instead of 1'],
    // Platforms that read hex themselves have words of their own.
    ['bytes', bytes(), '0a0', /odd|hex/],
    ['bytes', bytes(), 'zz', /letter|hex/],
    ['bool', types.bool, 'yes', 'JSON'],
    ['bool', types.bool, undefined, 'JSON'],
    ['void', types.void, 0, '(void) undefined type'],
    ['time', types.time_point_sec, 1.5, 'whole seconds required'],
    ['time', types.time_point_sec, 2 ** 32, 'out of range'],
    ['time', types.time_point_sec, -1, 'out of range'],
    ['time', types.time_point_sec, '2018-02-30T00:00:00', 'Unknown date'],
    ['time', types.time_point_sec, '2018-01-01', 'Unknown date'],
    ['time', types.time_point_sec, '1969-12-31T23:59:59', 'out of range'],
    ['time', types.time_point_sec, new Date(Number.NaN), 'whole seconds required'],
    ['time', types.time_point_sec, {}, 'Unknown date type: '],
    ['account id', account, '1.3.17', 'Expecting account in format 1.2.[0-9]+ instead of 1.3.17'],
    ['account id', account, '1.2.17x', 'Expecting account'],
    ['account id', account, '1.2.4294967296', 'out of range'],
    [
      'id of a kind without a number',
      protocol_id_type('fba_accumulator'),
      '1.16.5',
      'Unknown object type fba_accumulator',
    ],
    ['any id', types.object_id_type, '1.2', 'unmatched /^([0-9]+)\\.([0-9]+)\\.([0-9]+)$/ ObjectId 1.2'],
    ['any id', types.object_id_type, '256.2.1', 'Invalid object id 256.2.1'],
    ['any id', types.object_id_type, `1.2.${2 ** 48}`, 'Invalid object id'],
    ['vote', types.vote_id, '1-5', 'vote_id format 1-5'],
    ['vote', types.vote_id, '256:1', 'vote type 256:1'],
    ['vote', types.vote_id, '1:16777216', 'vote id 1:16777216'],
    ['vote', types.vote_id, { type: 1, id: 16777216 }, 'vote id 1:16777216'],
    ['vote', types.vote_id, { type: 1 }, 'value required id'],
    ['key', types.public_key, nullKey.replace('GPH', 'BTS'), 'Expecting key to begin with GPH, instead got BTS'],
    ['address', types.address, nullKey, 'Expecting an address of 20 bytes'],
    ['array', array(uint16), undefined, 'value required'],
    ['array', array(uint16), 'ab', 'array required'],
    ['set', set(account), ['1.2.5', 5], 'duplicate (set)'],
    ['set of nothing', set(types.void), [0], '(void) undefined type'],
    [
      'map',
      map(account, uint16),
      [
        ['1.2.5', 1],
        [5, 1],
      ],
      'duplicate (map)',
    ],
    ['variant', static_variant([uint16]), [1, 5], 'value required operation 1'],
    ['variant', static_variant([uint16]), ['0', 5], 'value required operation 0'],
  ]

  it.each(cases)('%s, case %#', (_name, type, given, reason) => {
    expect(() => type.fromObject(given)).toThrow(reason)
    expect(() => write(type, given)).toThrow()
  })
})

describe('fromByteBuffer refuses invalid bytes', () => {
  const ratio = extension([{ name: 'target_collateral_ratio', type: uint16 }])
  const cases: readonly (readonly [name: string, type: SerializerType, hex: string, reason: string])[] = [
    ['a cut number', types.uint32, '010000', '4 bytes wanted, 3 left'],
    ['a count beyond the end', array(uint16), 'ffffffff0f0000', '2 bytes wanted'],
    ['a text beyond the end', types.string, 'ff7f00', 'bytes wanted'],
    ['an endless number', types.varint32, 'ffffffffff01', 'varint longer than five bytes'],
    ['a number over 32 bits', types.varint32, 'ffffffff7f', 'whole number'],
    ['an unknown variant', static_variant([uint16]), '010000', 'value required operation 1'],
    ['too many fields', ratio, '02', 'two many fields'],
    ['an unknown field', ratio, '0101', 'index out of range'],
    ['a member of nothing', set(types.void), '01', '(void) undefined type'],
  ]

  it.each(cases)('%s', (_name, type, hex, reason) => {
    expect(() => type.fromByteBuffer(ByteBuffer.fromHex(hex))).toThrow(reason)
  })
})

it('writes and reads fields of fixed size', () => {
  const b = new ByteBuffer()
  fp.fixed_data(b, 3, Uint8Array.of(1, 2))
  fp.fixed_data(b, 2, Uint8Array.of(3, 4, 5))
  fp.time_point_sec(b, 1001)
  fp.time_point_sec(b, new Date(-1000))
  b.position = 0
  expect(b.toHex()).toBe('010200030402000000ffffffff')
  expect(fp.fixed_data(b, 5)).toEqual(Uint8Array.of(1, 2, 0, 3, 4))
  expect(fp.time_point_sec(b)).toEqual(new Date(2000))
  expect(fp.time_point_sec(b)).toEqual(new Date(-1000))
})

it('does not change the given list', () => {
  const votes = ['1:10', '0:3']
  write(set(types.vote_id), votes)
  expect(votes).toEqual(['1:10', '0:3'])
})

describe('a template shows every field', () => {
  const record = new Serializer('sample', {
    id: account,
    list: array(uint16),
    maybe: optional(new Serializer('inner', { n: types.int64 })),
    note: optional(types.string),
    rest: set(types.void),
  })

  it('with its default', () => {
    expect(record.toObject(undefined, { use_default: true })).toEqual({
      id: '1.2.0',
      list: [0],
      maybe: { n: '0' },
      note: '',
      rest: [undefined],
    })
  })

  it('with marks on what may be left out', () => {
    const marked = record.toObject(undefined, { use_default: true, annotate: true })
    expect(marked).toMatchObject({
      maybe: { n: '0', __optional: 'parent is optional' },
      note: { __optional: '' },
    })
  })
})
