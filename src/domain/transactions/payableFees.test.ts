import { requireNode } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { proposedIn } from '@chainlib/chain/transaction/proposals'
import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { toWire } from '@chainlib/chain/transaction/toWire'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { actAs } from '../../../sandbox/chain/actAs'
import type { World } from '../../../sandbox/world'
import { findAccount } from './findOnChain'
import type { NewOperation } from './operations'
import { readDueFees, withPayableFees } from './payableFees'

const [core, cny, usdt, zdv] = ['1.3.0', '1.3.113', '1.3.4344', '1.3.4354']
const harbor = '1.2.1124470'
/** Has 80 USDT and nothing else. */
const brook = '1.2.1124603'
const fee = { amount: 0, asset_id: zdv }
const noFee = { amount: 0, asset_id: core }

let world: World
beforeAll(async () => {
  world = await joinWorld('fees')
})
afterAll(() => leaveWorld(world))

function builder(operations: readonly NewOperation[]): TransactionBuilder {
  const transaction = new TransactionBuilder()
  for (const [name, fields] of operations) transaction.add_type_operation(name, fields)
  return transaction
}

/** Returns the operations with their fees, each of which must be exactly what the node requires. */
async function payable(operations: readonly NewOperation[]): Promise<readonly object[]> {
  const transaction = builder(operations)
  const paid = await withPayableFees(transaction.operations, await readDueFees(transaction.operations))
  const wire = paid.operations.map(toWire)
  for (const operation of wire.flatMap(each => [each, ...proposedIn(each[1])])) {
    const { amount, asset_id } = operation[1]['fee'] as AssetAmount
    const [required] = await requireNode()
      .db_api()
      .exec('get_required_fees', [[operation], asset_id])
    expect([required].flat()[0]).toEqual({ amount: Number(amount), asset_id })
  }
  return wire.map(([, fields]) => fields)
}

const payment = (amount: number) => ({ fee, from: brook, to: harbor, amount: { amount, asset_id: usdt } })
const paidIn = (asset_id: string) => ({ fee: { asset_id } })
const allBts = { amount: 2_150_000_231, asset_id: core }
const borrowed = { amount: 50_000, asset_id: cny }
const order = { min_to_receive: { amount: 1, asset_id: core }, expiration: '2030-01-01T00:00:00', fill_or_kill: false }
const key = 'BTS6MRyAjQq8ud7hVNYcfnVPJqcVpscN5So8BhtHuGYqET5GDW5CV'
const memo = { from: key, to: key, nonce: '1', message: '0a'.repeat(48) }

test.each<[string, NewOperation[], object[]]>([
  ['a payment', [['transfer', payment(1)]], [paidIn(usdt)]],
  ['a payment with a memo', [['transfer', { ...payment(1), memo }]], [paidIn(usdt)]],
  ['a cancelled order', [['limit_order_cancel', { fee, fee_paying_account: brook, order: '1.7.1' }]], [paidIn(usdt)]],
  [
    'a short, which sells what it borrows',
    [
      ['call_order_update', { funding_account: harbor, delta_collateral: allBts, delta_debt: borrowed }],
      ['limit_order_create', { ...order, seller: harbor, amount_to_sell: borrowed }],
    ],
    [paidIn(usdt), paidIn(usdt)],
  ],
  [
    'a claim, which costs nothing',
    [
      [
        'balance_claim',
        {
          fee,
          deposit_to_account: brook,
          balance_to_claim: '1.15.1',
          balance_owner_key: key,
          total_claimed: { amount: 1, asset_id: core },
        },
      ],
    ],
    [paidIn(core)],
  ],
  [
    'a proposal, whose payments are paid by others',
    [['proposal_create', { fee_paying_account: harbor, proposed_ops: [{ op: [0, payment(1)] }] }]],
    [{ ...paidIn(core), proposed_ops: [{ op: [0, paidIn(usdt)] }] }],
  ],
  [
    'a proposal that the ids of its fees make longer',
    [['proposal_create', { fee_paying_account: brook, proposed_ops: [{ op: [0, { ...payment(1), fee: noFee }] }] }]],
    [{ ...paidIn(usdt), proposed_ops: [{ op: [0, paidIn(usdt)] }] }],
  ],
])('every fee is exact, and in an asset that its payer has: %s', async (_, operations, paid) => {
  expect(await payable(operations)).toMatchObject(paid)
})

test('a payment that leaves nothing for its fee is refused, but not an operation that may bring in what it costs', async () => {
  await expect(payable([['transfer', payment(80_000_000)]])).rejects.toThrow('余额不足以支付手续费')
  const upgrade = { fee, account_to_upgrade: '1.2.5', upgrade_to_lifetime_member: true }
  await expect(payable([['account_upgrade', upgrade]])).rejects.toThrow('余额不足以支付手续费')
  const cancelling = { fee, fee_paying_account: '1.2.5', order: '1.7.1' }
  expect(await payable([['limit_order_cancel', cancelling]])).toMatchObject([paidIn(zdv)])
})

test('a proposal is not priced for ever if the node wants more than the rates say', async () => {
  const pebble = '1.2.1124588'
  const { operations } = builder([
    ['proposal_create', { fee, fee_paying_account: pebble, proposed_ops: [{ op: [0, payment(1)] }] }],
  ])
  const require = (amount: number, argument?: string) => {
    const body = [{ amount }, { amount }]
    world.chain.calls.disturb({ method: 'get_required_fees', do: 'answer', body, ...(argument && { argument }) })
  }
  require(10 ** 12)
  require(10, core)
  const pricing = readDueFees(operations).then(due => withPayableFees(operations, due))
  await expect(pricing).rejects.toThrow('余额不足以支付手续费')
  world.chain.calls.calm({})
})

test('a fee in a coin that cannot be divided far enough says what it is worth', async () => {
  const tickets = { amount: 2, asset_id: '1.3.4381' }
  actAs(world.chain, 'tide-runner-5', 'transfer', { from: '1.2.1124610', to: '1.2.5', amount: tickets })
  world.chain.makeBlock()
  await vi.waitFor(async () => expect((await findAccount('1.2.5')).balances).toHaveProperty(tickets.asset_id))
  const { operations } = builder([['transfer', { fee, from: '1.2.5', to: harbor, amount: { ...tickets, amount: 1 } }]])
  expect(await withPayableFees(operations, await readDueFees(operations))).toMatchObject({
    operations: [[0, { fee: { amount: 1n, asset_id: tickets.asset_id } }]],
    coarseFee: { worth: '480 BTS', usual: '4.8 BTS' },
  })
})
