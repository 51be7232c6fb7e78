/*
 * Sends signed transactions to the node of a test world and checks what they do to balances,
 * notices, authorities, accounts and orders. Each test starts with a new world whose blocks are
 * held, so an accepted transaction stays pending until the test calls makeBlock. Operations are
 * built as wire tuples, signed with key seeds and broadcast through a logged-in client, while
 * balances are read straight from the chain's objects.
 */
import type { WireOperation } from '@chainlib/chain/ChainNode'
import { beforeEach, expect, test } from 'vitest'
import { World } from '../world.ts'
import { signTransaction } from './actAs.ts'
import { keyOfSeed } from './signatures.ts'
import { TestClient } from './TestClient.ts'

const [harbor, marble, pebble, twoKeys, inCare] = [
  '1.2.1124470',
  '1.2.1124512',
  '1.2.1124588',
  '1.2.1124601',
  '1.2.1124602',
]
const harborKey = 'harbor-7activequiet-lantern-19'
const bothKeys = ['two-keys-2activefirst-of-both-62', 'two-keys-2activesecond-of-both-63']
const core = (amount: number | string) => ({ amount, asset_id: '1.3.0' })

let world: World
let node: TestClient

beforeEach(async () => {
  world = new World('test')
  world.chain.holdBlocks(true)
  node = await new TestClient(world.chain).login()
  // Vitest runs a function returned from beforeEach after the test, so each world is ended.
  return () => world.end()
})

function transfer(fields: object = {}): WireOperation {
  // The given fields come last and so replace the defaults. The amount is a text here, while the
  // default fee is a number, so both wire forms are sent.
  return [0, { fee: core(480_000), from: harbor, to: marble, amount: core('100000'), extensions: [], ...fields }]
}

const signed = (operations: readonly WireOperation[], ...seeds: string[]) =>
  signTransaction(world.chain, operations, seeds)
const send = (transaction: object) => node.network('broadcast_transaction_with_callback', [9, transaction])

function balance(owner: string, asset = '1.3.0'): number {
  // Shows the state of the last block, without pending payments. An account that has no balance
  // object counts as 0.
  const held = [...world.chain.objects.all('2.5')].find(held => held.owner === owner && held.asset_type === asset)
  return Number(held?.balance ?? 0)
}

test('a payment is made with the next block, and both accounts are notified', async () => {
  const before = [balance(harbor), balance(marble)]
  await node.database('set_subscribe_callback', [5, false])
  await node.database('get_full_accounts', [['marble-21'], true])
  await send(signed([transfer()], harborKey))
  expect([balance(harbor), balance(marble)]).toEqual(before)
  expect(node.notices).toEqual([])

  world.chain.makeBlock()
  // The sender loses 480,000 for the fee and 100,000 for the payment, 580,000 together; the
  // receiver gets the 100,000.
  expect([balance(harbor), balance(marble)]).toEqual([(before[0] ?? 0) - 580_000, (before[1] ?? 0) + 100_000])
  const { head_block_number } = world.chain.objects.need('2.1', '2.1.0')
  // The order matters: changed objects are reported before the inclusion. toMatchObject also
  // compares array lengths, so exactly one changed object may be listed.
  const [change, inclusion] = node.notices
  expect(change).toMatchObject([5, [[{ id: '2.6.1124512' }]]])
  const trx = { operations: [[0, { amount: core(100_000) }]], operation_results: [[0, {}]] }
  expect(inclusion).toMatchObject([
    9,
    [{ id: expect.stringMatching(/^[0-9a-f]{40}$/), block_num: head_block_number, trx_num: 0, trx }],
  ])

  const entry = { op: [0, { amount: core(100_000) }], block_num: head_block_number }
  expect(await node.history('get_account_history', [marble, '1.11.0', 1, '1.11.0'])).toMatchObject([entry])
  const [block, next] = [head_block_number, head_block_number + 1]
  expect(await node.database('get_block', [block])).toMatchObject({
    transactions: [trx],
    timestamp: expect.any(String),
  })
  // A block after the head is answered with null, not with an error.
  expect(await node.database('get_block', [next])).toBeNull()
})

test('a transaction is accepted once', async () => {
  const transaction = signed([transfer()], harborKey)
  await send(transaction)
  await expect(send(transaction)).rejects.toThrow('already known')
  world.chain.makeBlock()
  await expect(send(transaction)).rejects.toThrow('already known')
})

test('the amount of a pending payment cannot be spent again', async () => {
  // Fee and amount together use up the whole balance, so the pending state has 0 left. The second
  // payment has another amount and thus another id, which keeps it from being refused as already
  // known.
  const all = transfer({ amount: core(balance(harbor) - 480_000) })
  await send(signed([all], harborKey))
  await expect(send(signed([transfer()], harborKey))).rejects.toThrow('insufficient balance')
})

// Each change is made after signing. The checks of shape, dates and referred block come before the
// signers are worked out, so those cases fail with their own reason; the case with a new amount
// gets past them, and the old signature then yields a key without authority. In the canonical
// case, '$18' means group 1 followed by an 8, as there is no group 18: a text starting with 1f2a
// then starts with 1f8a, which sets the top bit of the second byte.
test.each<[reason: string, change: (transaction: Readonly<Record<string, unknown>>) => object]>([
  [
    'operations 0 transfer: to is missing',
    ({ operations, ...rest }) => ({ ...rest, operations: [[0, { fee: core(0), from: harbor }]] }),
  ],
  ['no operations', rest => ({ ...rest, operations: [] })],
  ['has expired', rest => ({ ...rest, expiration: '2018-01-01T00:00:00' })],
  ['expires too late', rest => ({ ...rest, expiration: '2099-01-01T00:00:00' })],
  ['no block of this chain', rest => ({ ...rest, ref_block_prefix: 1 })],
  ['missing active authority', rest => ({ ...rest, operations: [transfer({ amount: core(1) })] })],
  ['a key has signed twice', ({ signatures, ...rest }) => ({ ...rest, signatures: [signatures, signatures].flat() })],
  [
    'not canonical',
    ({ signatures, ...rest }) => ({
      ...rest,
      signatures: String(signatures)
        .replace(/^(..)./, '$18')
        .split(','),
    }),
  ],
  ['signatures.0 must be 65 bytes', rest => ({ ...rest, signatures: ['1f'] })],
])('refuses an invalid transaction: %s', async (reason, change) => {
  const before = balance(harbor)
  await expect(send(change(signed([transfer()], harborKey)))).rejects.toThrow(reason)
  world.chain.makeBlock()
  expect(balance(harbor)).toBe(before)
})

test.each<[reason: string, fields: object]>([
  ['insufficient fee', { fee: core(479_999) }],
  ['insufficient balance', { amount: core('99999999999') }],
  ['above 0', { amount: core(0) }],
  ['1.3.77 does not exist', { amount: { amount: 1, asset_id: '1.3.77' } }],
  ['1.2.77 does not exist', { to: '1.2.77' }],
  ['fee pool of SHALLOWPOOL', { fee: { amount: 300_000, asset_id: '1.3.4371' } }],
  ['NORATE has no core exchange rate', { fee: { amount: 300_000, asset_id: '1.3.4372' } }],
])('refuses a payment: %s', async (reason, fields) => {
  // The fields are set before signing, so the signature fits and the refusal comes from the
  // payment itself. The first case is 1 below the fee of 480,000.
  await expect(send(signed([transfer(fields)], harborKey))).rejects.toThrow(reason)
})

test('a fee in another asset is exchanged from its pool', async () => {
  const pool = () => Number(world.chain.objects.need('2.3', '2.3.4354').fee_pool)
  const [before, poolBefore] = [balance(pebble, '1.3.4354'), pool()]
  const free = transfer({ from: pebble, to: harbor, amount: { amount: 10, asset_id: '1.3.4354' } })
  const [fee] = [await node.database('get_required_fees', [[free], '1.3.4354'])].flat()
  // The pool below pays 481,380 for these 213 units, 2,260 each. 212 units would give only
  // 479,120, less than the 480,000 of a transfer, so the fee is rounded up.
  expect(fee).toEqual({ amount: 213, asset_id: '1.3.4354' })
  await send(signed([[0, { ...free[1], fee }]], 'pebble-3activenarrow-bridge-27'))
  world.chain.makeBlock()
  expect(balance(pebble, '1.3.4354')).toBe(before - 223)
  expect(pool()).toBe(poolBefore - 481_380)
})

test('an account signs for another one, an owner for the active keys, and two keys sign together', async () => {
  await send(signed([transfer()], 'harbor-7ownerquiet-lantern-19'))
  // The key belongs to harbor, not to the paying account: the authority passes through another
  // account.
  await send(signed([transfer({ from: inCare })], harborKey))
  const together = transfer({ from: twoKeys })
  await expect(send(signed([together], ...bothKeys.slice(1)))).rejects.toThrow('missing active authority')
  await send(signed([together], ...bothKeys))
  const keys = bothKeys.map(keyOfSeed)
  // arrayContaining ignores order and further keys. The required signatures below must be exactly
  // the two, without harbor's key, which is offered but not needed.
  expect(await node.database('get_potential_signatures', [{ operations: [together] }])).toEqual(
    expect.arrayContaining(keys),
  )
  const offered = [keyOfSeed(harborKey), ...keys]
  expect(await node.database('get_required_signatures', [{ operations: [together] }, offered])).toEqual(keys)
})

test('an owner key replaces the keys, and the old ones are no longer valid', async () => {
  const key = keyOfSeed('new')
  const authority = { weight_threshold: 1, account_auths: [], key_auths: [[key, 1]], address_auths: [] }
  const update: WireOperation = [
    6,
    { fee: core(700_000), account: harbor, owner: authority, active: authority, extensions: [] },
  ]
  // The update sets the owner authority, so the active key that is enough for payments is refused.
  await expect(send(signed([update], harborKey))).rejects.toThrow('missing owner authority')
  await send(signed([update], 'harbor-7ownerquiet-lantern-19'))
  world.chain.makeBlock()
  await expect(send(signed([transfer()], harborKey))).rejects.toThrow('missing active authority')
  await send(signed([transfer()], 'new'))
  // The key is in both the owner and the active authority, yet the account is listed once.
  expect(await node.database('get_key_references', [[key]])).toEqual([[harbor]])
})

test('a lifetime member registers accounts under free names', async () => {
  const key = keyOfSeed('new')
  const authority = { weight_threshold: 1, account_auths: [], key_auths: [[key, 1]], address_auths: [] }
  const options = {
    memo_key: key,
    voting_account: '1.2.5',
    num_witness: 0,
    num_committee: 0,
    votes: [],
    extensions: [],
  }
  const create = (name: string, registrar = '1.2.1066071'): WireOperation => [
    5,
    {
      fee: core(700_000),
      registrar,
      referrer: registrar,
      referrer_percent: 0,
      name,
      owner: authority,
      active: authority,
      options,
      extensions: [],
    },
  ]
  const registrarKey = 'zorb-registraractivesteady-beacon-31'
  await expect(send(signed([create('harbor-7')], registrarKey))).rejects.toThrow('is taken')
  await expect(send(signed([create('Harbor-8')], registrarKey))).rejects.toThrow('not an account name')
  // The name is free and harbor signs for itself, so only its missing membership can be the
  // reason.
  await expect(send(signed([create('harbor-8', harbor)], harborKey))).rejects.toThrow('lifetime member')
  await send(signed([create('harbor-8')], registrarKey))
  world.chain.makeBlock()
  expect(await node.database('get_full_accounts', [['harbor-8'], false])).toMatchObject([
    ['harbor-8', { account: { name: 'harbor-8' }, registrar_name: 'zorb-registrar', balances: [] }],
  ])
})

test('an order locks what it sells until its owner cancels it', async () => {
  const before = balance(harbor)
  const order: WireOperation = [
    1,
    {
      fee: core(48_000),
      seller: harbor,
      amount_to_sell: core(1_000_000),
      min_to_receive: { amount: 5_000_000, asset_id: '1.3.4344' },
      expiration: '2099-01-01T00:00:00',
      fill_or_kill: false,
      extensions: [],
    },
  ]
  await send(signed([order], harborKey))
  world.chain.makeBlock()
  // The fee of 48,000 plus the 1,000,000 that the order locks.
  expect(balance(harbor)).toBe(before - 1_048_000)
  const { id = '' } = [...world.chain.objects.all('1.7')].at(-1) ?? {}
  const cancel = (account: string): WireOperation => [
    2,
    { fee: core(4_800), fee_paying_account: account, order: id, extensions: [] },
  ]
  // marble signs for itself, so the authority check passes and the refusal comes from the order's
  // owner.
  await expect(send(signed([cancel(marble)], 'marble-21activesilver-anchor-44'))).rejects.toThrow(
    'belongs to another account',
  )
  await send(signed([cancel(harbor)], harborKey))
  world.chain.makeBlock()
  // The locked 1,000,000 is back in full; only the fees of 48,000 and 4,800 are gone.
  expect(balance(harbor)).toBe(before - 52_800)
  expect(world.chain.objects.get('1.7', id)).toBeUndefined()
})
