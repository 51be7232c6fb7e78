import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { ScriptedNode } from '@testing/ScriptedNode'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { ChainConfig } from '../../ChainConfig'
import { hash, PrivateKey, PublicKey, Signature } from '../../ecc'
import { NodeError, setChainNode, UnsentError } from '../ChainNode'
import { chainClock } from '../chainClock'
import { BroadcastError } from './BroadcastError'
import { TransactionBuilder } from './TransactionBuilder'

const now = Date.parse('2024-01-01T00:00:00Z')
const head = {
  id: '2.1.0',
  time: '2023-12-31T23:59:57',
  head_block_number: 70_000,
  head_block_id: `0123abcd11223344${'00'.repeat(12)}`,
}
const properties = { id: '2.0.0', parameters: { committee_proposal_review_period: 3600 } }
const amount = { amount: 5, asset_id: '1.3.0' }
const transfer = { from: '1.2.17', to: '1.2.18', amount }
const key = PrivateKey.fromSeed('sender')
const included = [{ id: 'ab', block_num: 70_001, trx_num: 0, trx: {} }] as const

type Notify = (notice: typeof included) => void

/** Accepts nothing by itself: each test answers the broadcasts that it expects. */
function broadcaster() {
  const sent: { accept: () => void; refuse: (error: Error) => void; include: () => void; json: string }[] = []
  const node = new ScriptedNode([head, properties], {
    broadcast_transaction_with_callback: (notify: Notify, json: object) =>
      new Promise((resolve, reject) => {
        sent.push({
          accept: () => resolve(null),
          refuse: reject,
          include: () => notify(included),
          json: JSON.stringify(json),
        })
      }),
  })
  setChainNode(node)
  return { node, sent }
}

function payment(): TransactionBuilder {
  const tr = new TransactionBuilder()
  tr.add_type_operation('transfer', transfer)
  tr.add_signer(key)
  return tr
}

/** Runs what is pending, except for timers. */
const settle = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => {
  vi.useFakeTimers({ now })
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  setChainNode(undefined)
  chainClock.forgetHead()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('a payment is sent once', () => {
  test('further calls return the result of the first, also after the inclusion', async () => {
    const { sent } = broadcaster()
    const tr = payment()
    const told: string[] = []
    const results = [tr.broadcast(() => told.push('first')), tr.broadcast(() => told.push('second'))]
    await settle()
    expect(sent).toHaveLength(1)
    expect(told).toEqual([])

    sent[0]?.accept()
    await settle()
    expect(told).toEqual(['first', 'second'])
    results.push(tr.broadcast(() => told.push('third')))
    expect(told).toEqual(['first', 'second', 'third'])

    sent[0]?.include()
    expect(await Promise.all(results)).toEqual([included, included, included])
    expect(await tr.broadcast()).toEqual(included)
    expect(sent).toHaveLength(1)
  })

  test('an error in a callback does not fail the payment', async () => {
    const { sent } = broadcaster()
    const result = payment().broadcast(() => {
      throw new Error('in a component')
    })
    await settle()
    sent[0]?.accept()
    await settle()
    sent[0]?.include()
    expect(await result).toEqual(included)
  })

  test('a refusal contains the message of the node, and the next call sends the same bytes', async () => {
    const { sent } = broadcaster()
    const tr = payment()
    const result = tr.broadcast().catch(error => error)
    await settle()
    sent[0]?.refuse(new NodeError('Insufficient Balance'))
    const error: unknown = await result
    expect(error).toBeInstanceOf(BroadcastError)
    expect(error).toMatchObject({ nodeMessage: 'Insufficient Balance', fate: 'refused' })
    const bytes = tr.tr_buffer ?? new Uint8Array()
    expect(String(error)).toBe(
      `BroadcastError: Insufficient Balance\nchainlib  digest ${hash.sha256(bytes, 'hex')} transaction ${bytesToHex(bytes)} ${sent[0]?.json}`,
    )

    await vi.advanceTimersByTimeAsync(2000)
    const second = tr.broadcast()
    await settle()
    expect(sent[1]?.json).toBe(sent[0]?.json)
    sent[1]?.include()
    expect(await second).toEqual(included)
  })

  test('after a lost connection the fate stays unknown, whatever later attempts return', async () => {
    const { sent } = broadcaster()
    const tr = payment()
    const failures = [
      new Error('connection closed'),
      new NodeError('Duplicate'),
      new UnsentError('websocket state error:3'),
    ]
    const outcomes = []
    for (const failure of failures) {
      const result = tr.broadcast().catch(error => error)
      await settle()
      sent.at(-1)?.refuse(failure)
      outcomes.push(await result)
    }
    expect(outcomes.map(({ fate, nodeMessage }) => [fate, nodeMessage])).toEqual([
      ['unknown', undefined],
      ['unknown', 'Duplicate'],
      ['unknown', undefined],
    ])
  })

  test('without a connection the fate is "unsent"', async () => {
    const { sent } = broadcaster()
    const tr = payment()
    await tr.finalize()
    tr.sign()
    setChainNode(undefined)
    await expect(tr.broadcast()).rejects.toMatchObject({ fate: 'unsent' })
    expect(sent).toEqual([])
  })

  test('without a signer it is not sent, and can still be signed', async () => {
    const { sent, node } = broadcaster()
    const tr = new TransactionBuilder()
    tr.add_type_operation('transfer', transfer)
    await expect(tr.broadcast()).rejects.toThrow('Transaction was not signed. Do you have a private key? [no_signers]')
    tr.add_signer(key)
    tr.broadcast()
    await settle()
    expect(sent).toHaveLength(1)
    expect(node.asked('get_objects')).toHaveLength(1)
  })
})

describe('finalize', () => {
  test('sets the reference block and the expiration', async () => {
    broadcaster()
    const tr = payment()
    await tr.finalize()
    expect(tr).toMatchObject({
      ref_block_num: 4464,
      ref_block_prefix: 1_144_201_745,
      expiration: now / 1000 + ChainConfig.expire_in_secs,
    })
    expect(tr.id()).toMatch(/^[0-9a-f]{40}$/)
    const id = tr.id()
    tr.sign()
    expect(tr.id()).toBe(id)
  })

  test('two calls at once finalize once, and nothing can be changed afterwards', async () => {
    const { node } = broadcaster()
    const tr = payment()
    expect(tr.set_expire_seconds(900)).toBe(now / 1000 + 900)
    await Promise.all([tr.finalize(), tr.finalize()])
    expect(tr.expiration).toBe(now / 1000 + 900)
    expect(node.calls).toHaveLength(1)
    await expect(tr.finalize()).rejects.toThrow('already finalized')
    const changes = [
      () => tr.add_type_operation('transfer', transfer),
      () => tr.set_expire_seconds(1),
      () => tr.set_required_fees(),
      () => tr.propose({ fee_paying_account: '1.2.17' }),
    ]
    for (const change of changes) expect(change).toThrow('already finalized')
  })

  test('changes nothing if it fails', async () => {
    broadcaster()
    const tr = new TransactionBuilder()
    tr.add_operation([0, { from: '1.2.17' }])
    await expect(tr.finalize()).rejects.toThrow('transfer')
    expect(tr).toMatchObject({ expiration: 0, ref_block_num: 0, tr_buffer: undefined })
  })
})

describe('signatures', () => {
  test('cover the chain id and the bytes, and remove the keys', async () => {
    const { node } = broadcaster()
    const tr = payment()
    const other = PrivateKey.fromSeed('other')
    tr.add_signer(other, 'no key text')
    tr.add_signer(key, other.toPublicKey())
    expect(tr.signer_private_keys).toHaveLength(2)
    expect(() => tr.sign()).toThrow('not finalized')
    await tr.finalize()
    tr.sign()
    const bytes = concatBytes(hexToBytes(node.chain_id ?? ''), tr.tr_buffer ?? new Uint8Array())
    const signers = tr.signatures.map(bytes65 => Signature.fromBuffer(bytes65).recoverPublicKeyFromBuffer(bytes))
    expect(signers.map(String)).toEqual([key, other].map(each => String(each.toPublicKey())))
    expect(tr.signer_private_keys).toEqual([])
    expect(() => tr.sign()).toThrow('already signed')
    expect(() => tr.add_signer(key)).toThrow('already signed')
  })
})

describe('operations', () => {
  test('unknown names and missing fields are refused', () => {
    const add = (...operation: unknown[]) =>
      Reflect.apply(TransactionBuilder.prototype.add_type_operation, new TransactionBuilder(), operation)
    expect(() => add('asset', amount)).toThrow('unknown operation: asset')
    expect(() => add('constructor', {})).toThrow('Unknown operation constructor')
    expect(() => add('transfer', { from: '1.2.17' })).toThrow('transfer.to')
  })

  test('objects of the caller are not changed', () => {
    const tr = new TransactionBuilder()
    const given = Object.freeze({ ...transfer })
    tr.add_type_operation('transfer', given)
    const options = Object.freeze({ fee_paying_account: '1.2.17' })
    tr.propose(options)
    expect(tr.toObject()).toMatchObject({
      expiration: '1970-01-01T00:00:00',
      operations: [
        [
          22,
          {
            fee: { amount: '0', asset_id: '1.3.0' },
            expiration_time: '2024-01-02T00:00:00',
            proposed_ops: [{ op: [0, { from: '1.2.17' }] }],
          },
        ],
      ],
      signatures: [],
    })
    expect(tr.has_proposed_operation()).toBe(true)
  })
})

describe('a proposal for the committee', () => {
  const byCommittee = { ...transfer, from: '1.2.0' }
  const day = 86_400

  test('requires the review period', () => {
    const tr = new TransactionBuilder()
    tr.add_type_operation('transfer', byCommittee)
    expect(() => tr.propose({ fee_paying_account: '1.2.17' })).toThrow('update_head_block')
  })

  test.each([
    ['short', 3600, day, day + 3600],
    ['long', 3 * day, 3 * day, 3 * day + 3600],
  ])('ends after its review: %s', async (_case, committee_proposal_review_period, review, end) => {
    setChainNode(new ScriptedNode([head, { id: '2.0.0', parameters: { committee_proposal_review_period } }]))
    const tr = new TransactionBuilder()
    await tr.update_head_block()
    tr.add_type_operation('transfer', byCommittee)
    tr.propose({ fee_paying_account: '1.2.17' })
    expect(tr.operations[0]?.[1]).toMatchObject({ review_period_seconds: review, expiration_time: now / 1000 + end })
  })
})

describe('required fees', () => {
  const fee = (asset_id: string, price = 0) => ({ amount: price, asset_id })
  const feesOf = (tr: TransactionBuilder) =>
    Array.from(Object(tr.toObject()['operations']), operation => Reflect.get(Object(operation), 1).fee).map(
      ({ amount, asset_id }) => [Number(amount), asset_id],
    )

  /** Each operation costs 20 in the core asset and 7 in any other. */
  function pricing(pool: number | string, refused?: string) {
    const node = new ScriptedNode([{ id: '2.3.5', fee_pool: pool }], {
      get_required_fees: (
        operations: readonly (readonly [number, { proposed_ops?: readonly unknown[] }])[],
        asset: string,
      ) => {
        if (asset === refused) throw new NodeError('no rate')
        const price = { amount: asset === '1.3.0' ? 20 : 7, asset_id: asset }
        return operations.map(([, { proposed_ops }]) => (proposed_ops ? [price, proposed_ops.map(() => price)] : price))
      },
    })
    setChainNode(node)
    return node
  }

  function transfers(...fees: readonly ReturnType<typeof fee>[]): TransactionBuilder {
    const tr = new TransactionBuilder()
    for (const each of fees) tr.add_type_operation('transfer', { ...transfer, fee: each })
    return tr
  }

  test.each([
    [
      'core asset alone',
      0,
      [fee('1.3.0'), fee('1.3.0')],
      [
        [20, '1.3.0'],
        [20, '1.3.0'],
      ],
    ],
    ['a pool that suffices exactly', '20', [fee('1.3.5')], [[7, '1.3.5']]],
    ['a pool that is too small', 19, [fee('1.3.5')], [[20, '1.3.0']]],
    [
      'a pool that suffices for one of two',
      30,
      [fee('1.3.5'), fee('1.3.5')],
      [
        [20, '1.3.0'],
        [20, '1.3.0'],
      ],
    ],
    [
      'a fee that stands already',
      100,
      [fee('1.3.5', 9), fee('1.3.5')],
      [
        [9, '1.3.5'],
        [7, '1.3.5'],
      ],
    ],
  ] as const)('%s', async (_case, pool, fees, expected) => {
    pricing(pool)
    const tr = transfers(...fees)
    await tr.set_required_fees()
    expect(feesOf(tr)).toEqual(expected)
  })

  test('fees in the core asset take one request', async () => {
    const node = pricing(0)
    await transfers(fee('1.3.0'), fee('1.3.0')).set_required_fees()
    expect(node.calls).toHaveLength(1)
  })

  test('without a price in its asset a fee is in the core asset, and without that price the call fails', async () => {
    pricing(100, '1.3.5')
    const tr = transfers(fee('1.3.5'))
    await tr.set_required_fees()
    expect(feesOf(tr)).toEqual([[20, '1.3.0']])
    pricing(100, '1.3.0')
    await expect(transfers(fee('1.3.0')).set_required_fees()).rejects.toThrow('no rate')
    expect(() => new TransactionBuilder().set_required_fees()).toThrow('add operations first')
  })

  test('a proposal and the operations in it get their fees', async () => {
    pricing(100)
    const tr = transfers(fee('1.3.5', 3), fee('1.3.0'))
    tr.propose({ fee_paying_account: '1.2.17' })
    await tr.set_required_fees()
    expect(tr.toObject()).toMatchObject({
      operations: [
        [
          22,
          {
            fee: { amount: '20', asset_id: '1.3.0' },
            proposed_ops: [
              { op: [0, { fee: { amount: '7', asset_id: '1.3.5' } }] },
              { op: [0, { fee: { amount: '20', asset_id: '1.3.0' } }] },
            ],
          },
        ],
      ],
    })
  })

  test('transfers that cost the same can be priced once', async () => {
    const node = pricing(0)
    const tr = transfers(fee('1.3.0'), fee('1.3.0'), fee('1.3.0'))
    tr.add_type_operation('limit_order_cancel', { fee_paying_account: '1.2.17', order: '1.7.1' })
    await tr.set_required_fees(undefined, true)
    expect(node.calls[0]?.[1]).toHaveLength(2)
    expect(feesOf(tr)).toEqual(Array(4).fill([20, '1.3.0']))
  })
})

describe('signing with a wallet', () => {
  const wallet = (held: readonly PrivateKey[], chain_id: string) => ({
    wallet: { wallet_object: { chain_id } },
    getPubkeys_having_PrivateKey: (pubkeys: readonly string[]) =>
      pubkeys.filter(text => held.some(each => String(each.toPublicKey()) === text)),
    getPrivateKey: (text: string) => held.find(each => String(each.toPublicKey()) === text),
  })
  const extra = PrivateKey.fromSeed('extra')
  const texts = () => [key, extra].map(each => String(each.toPublicKey()))

  test('fees, extra keys and the keys that the node asks for', async () => {
    const node = new ScriptedNode([], {
      get_required_fees: () => [amount],
      get_potential_signatures: texts,
      get_potential_address_signatures: () => [],
      get_required_signatures: (_json: unknown, keys: readonly string[]) => keys,
    })
    setChainNode(node)
    const tr = new TransactionBuilder()
    tr.add_type_operation('transfer', transfer)
    const chain = node.chain_id ?? ''
    await expect(tr.process_transaction(wallet([], chain), texts())).rejects.toThrow(/^Missing signing key$/)
    const json = await tr.process_transaction(wallet([key, extra], chain), texts().slice(1))
    expect(json).toMatchObject({ ref_block_num: 0, signatures: [], operations: [[0, { fee: { amount: '5' } }]] })
    expect(tr.signer_private_keys.map(([, publicKey]) => publicKey instanceof PublicKey && String(publicKey))).toEqual(
      texts().reverse(),
    )
    await expect(tr.process_transaction(wallet([], 'another'))).rejects.toThrow(
      'Mismatched chain_id; expecting another',
    )
  })
})
