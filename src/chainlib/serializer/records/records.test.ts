import { bytesToHex } from '@noble/hashes/utils.js'
import fc from 'fast-check'
import { describe, expect, expectTypeOf, it } from 'vitest'
import { PrivateKey } from '../../ecc'
import { type OperationName, operationNames } from '../ChainTypes'
import { Serializer } from '../Serializer'
import { type OperationInput, ops } from '.'

const fee = { amount: 0, asset_id: '1.3.0' }
const noFee = '00'.repeat(9)
const transfer = { fee, from: '1.2.17', to: '1.2.18', amount: { amount: 100000, asset_id: '1.3.0' } }
const cancel = { fee, fee_paying_account: '1.2.1', order: '1.7.2' }
const key = PrivateKey.fromSeed('sample').toPublicKey()
const authority = {
  weight_threshold: 1,
  account_auths: [],
  key_auths: [[String(key), 1]],
  address_auths: [],
}
const options = { memo_key: key, voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [] }

describe('records are serialized as their fields in order', () => {
  const cases: readonly (readonly [name: string, record: Serializer, json: object, hex: string])[] = [
    ['amount', ops.asset, { amount: 1000, asset_id: '1.3.0' }, 'e80300000000000000'],
    ['authority', ops.authority, authority, `010000000001${key.toHex()}010000`],
    ['options that end in no votes and no extensions', ops.account_options, options, `${key.toHex()}05000000000000`],
    [
      'transaction',
      ops.transaction,
      {
        ref_block_num: 0x1234,
        ref_block_prefix: 0x89abcdef,
        expiration: '2018-01-01T00:00:00',
        operations: [[0, transfer]],
      },
      `3412efcdab89007a495a0100${noFee}1112a08601000000000000000000`,
    ],
    [
      'change of the options alone',
      ops.account_update,
      { fee, account: '1.2.1', new_options: options },
      `${noFee}01000001${key.toHex()}0500000000000000`,
    ],
    [
      'collateral ratio',
      ops.call_order_update,
      {
        fee,
        funding_account: 1,
        delta_collateral: fee,
        delta_debt: fee,
        extensions: { target_collateral_ratio: 200 },
      },
      `${noFee}01${noFee}${noFee}0100c800`,
    ],
    [
      'no collateral ratio',
      ops.call_order_update,
      { fee, funding_account: 1, delta_collateral: fee, delta_debt: fee },
      `${noFee}01${noFee}${noFee}00`,
    ],
    [
      'fees in the order given',
      ops.fee_schedule,
      {
        parameters: [
          [4, {}],
          [0, { fee: 20, price_per_kbyte: 10 }],
          [2, { fee: 0 }],
        ],
        scale: 1,
      },
      `030400${'1400000000000000'}0a00000002${'00'.repeat(8)}01000000`,
    ],
    [
      'worker that burns its pay',
      ops.worker_create,
      {
        fee,
        owner: 1,
        work_begin_date: 0,
        work_end_date: 0,
        daily_pay: -1,
        name: '',
        url: '',
        initializer: [2, {}],
      },
      `${noFee}01${'00'.repeat(8)}${'ff'.repeat(8)}000002`,
    ],
    [
      'results',
      new Serializer('results', { results: ops.processed_transaction.types.operation_results }),
      {
        results: [
          [0, {}],
          [1, '1.2.17'],
        ],
      },
      '0200011100000000000201',
    ],
  ]

  it.each(cases)('%s', (_name, record, json, hex) => {
    expect(record.toHex(record.fromObject(json))).toBe(hex)
    expect(record.toHex(json)).toBe(hex)
    expect(record.toHex(record.fromHex(`${hex}00`))).toBe(hex)
  })
})

describe('proposed operations are sorted by their ids as text', () => {
  const propose = (...proposed: readonly (readonly [number, object])[]) =>
    ops.proposal_create.fromObject({
      fee,
      fee_paying_account: '1.2.1',
      expiration_time: 0,
      proposed_ops: proposed.map(op => ({ op })),
    })
  const idsOf = (proposal: unknown) =>
    JSON.stringify(ops.proposal_create.toObject(proposal))
      .match(/(?<="op":\[)\d+/g)
      ?.map(Number)

  it.each([
    { given: [1, 0], kept: [0, 1] },
    { given: [2, 10], kept: [10, 2] },
  ])('$given', ({ given, kept }) => {
    const templates = given.map(id => [id, sample(operationNames[id] ?? 'transfer')] as const)
    expect(idsOf(propose(...templates))).toEqual(kept)
  })

  it('keeps the order of equal ones', () => {
    const proposal = propose([0, transfer], [2, cancel], [0, { ...transfer, from: '1.2.9' }])
    const texts = JSON.stringify(ops.proposal_create.toObject(proposal)).match(/"from":"[^"]*"/g)
    expect(texts).toEqual(['"from":"1.2.17"', '"from":"1.2.9"'])
  })
})

const keys = ['a', 'b', 'c', 'd'].map(seed => PrivateKey.fromSeed(seed).toPublicKey())
const digits = (max: bigint) => fc.bigInt({ min: 0n, max }).map(String)

/** Values of the shape that a template shows. Texts are hex, which is both text and bytes. */
function like(template: unknown): fc.Arbitrary<unknown> {
  if (Array.isArray(template)) {
    const [first, second] = template
    if (template.length === 2)
      return fc.tuple(typeof first === 'number' ? fc.constant(first) : like(first), like(second))
    if (first === undefined) return fc.constant([])
    return fc.uniqueArray(like(first), {
      maxLength: 4,
      selector: each => JSON.stringify(Array.isArray(each) ? each[0] : each),
    })
  }
  if (typeof template === 'object' && template !== null) {
    if (!('__optional' in template)) return fc.record(mapValues(template, like))
    const { __optional, ...fields } = template
    const present = Object.keys(fields).length > 0 ? fc.record(mapValues(fields, like)) : like(__optional)
    return fc.option(present, { nil: undefined })
  }
  if (typeof template === 'number') return fc.integer({ min: 0, max: 255 })
  if (typeof template === 'boolean') return fc.boolean()
  const text = String(template)
  if (text === '0') return digits(2n ** 63n - 1n)
  if (text === '0:0') return fc.tuple(digits(255n), digits(0xffffffn)).map(parts => parts.join(':'))
  if (text === '0.0.0')
    return fc.tuple(digits(255n), digits(255n), digits(2n ** 48n - 1n)).map(parts => parts.join('.'))
  if (/^1\.\d+\.0$/.test(text)) return digits(0xffffffffn).map(instance => text.slice(0, -1) + instance)
  if (text.startsWith('1970')) {
    return fc.integer({ min: 0, max: 0xffffffff }).map(seconds => new Date(seconds * 1000).toISOString().slice(0, 19))
  }
  if (text.startsWith('GPH'))
    return fc.constantFrom(...keys.map(key => (text.length > 50 ? String(key) : key.toAddressString())))
  const size = text.length / 2
  return fc.uint8Array(size ? { minLength: size, maxLength: size } : {}).map(bytesToHex)
}

function mapValues<T>(object: object, change: (value: unknown) => T): Record<string, T> {
  return Object.fromEntries(Object.entries(object).map(([name, value]) => [name, change(value)]))
}

/** The JSON form of a record with all its defaults. */
function sample(name: OperationName): object {
  const text = JSON.stringify(ops[name].toObject(undefined, { use_default: true }))
  return JSON.parse(text.replaceAll('[null]', '[]'))
}

describe('an operation has the same bytes after reading and writing it', () => {
  it.each(operationNames)('%s', name => {
    const record: Serializer = ops[name]
    expect(record.operation_name).toBe(name)
    const defaults = sample(name)
    expect(record.toObject(record.fromHex(record.toHex(defaults)))).toEqual(defaults)
    const template = record.toObject(undefined, { use_default: true, annotate: true })
    fc.assert(
      fc.property(like(template), json => {
        const hex = record.toHex(record.fromObject(Object(json)))
        const read = record.fromHex(hex)
        expect(record.toHex(read)).toBe(hex)
        expect(record.toHex(record.toObject(read))).toBe(hex)
        const id = operationNames.indexOf(name)
        expect(ops.op_wrapper.toHex({ op: [id, json] })).toBe(bytesToHex(Uint8Array.of(id)) + hex)
      }),
      { numRuns: 30 },
    )
  })
})

it('infers the input type of an operation from its fields', () => {
  expectTypeOf({ from: '1.2.1', to: 5, amount: { amount: '7', asset_id: 0 } }).toExtend<OperationInput<'transfer'>>()
  expectTypeOf({ from: '1.2.1', amount: fee }).not.toExtend<OperationInput<'transfer'>>()
  expectTypeOf({ ...transfer, memo: 'hello' }).not.toExtend<OperationInput<'transfer'>>()
  expectTypeOf({ ...transfer, extensions: [1] }).not.toExtend<OperationInput<'transfer'>>()
  expectTypeOf({ account: '1.2.1' }).toExtend<OperationInput<'account_update'>>()
  // @ts-expect-error: a field that the operation does not have
  const misspelt: OperationInput<'transfer'> = { from: 1, to: 2, amount: fee, mem: undefined }
  expect(ops.transfer.fromObject({ fee, ...misspelt })).not.toHaveProperty('mem')
})

it('throws an error with the path of an invalid value', () => {
  const memo = { from: key, to: key, nonce: 1n, message: Uint8Array.of(255) }
  const broken = { operations: [[0, { ...transfer, memo, amount: { amount: 'abc', asset_id: 0 } }]] }
  const write = () => ops.transaction.toBuffer({ ref_block_num: 0, ref_block_prefix: 0, expiration: 0, ...broken })
  const paths: string[] = []
  try {
    write()
  } catch (thrown) {
    for (let error = thrown; error instanceof Error; error = error.cause) paths.push(error.message)
  }
  expect(paths).toHaveLength(4)
  expect(paths[0]).toMatch(/^transaction\.operations = \[\[0,\{.*overflow {2}abc$/)
  expect(paths[0]).toContain(`"memo":{"from":"${key}","to":"${key}","nonce":"1","message":"ff"}`)
  expect(paths[1]).toMatch(/^transfer\.amount = \{"amount":"abc","asset_id":0\}/)
  expect(paths[2]).toMatch(/^asset\.amount = "abc"/)
  expect(paths[3]).toBe('overflow  abc')
})

it('has all records under their names, and the operation variant', () => {
  const { operation, ...records } = ops
  const named: readonly (readonly [string, Serializer])[] = Object.entries(records)
  expect(named.map(([, record]) => record.operation_name)).toEqual(named.map(([name]) => name))
  expect(operation.fromObject([0, transfer])).toEqual([0, ops.transfer.fromObject(transfer)])
})
