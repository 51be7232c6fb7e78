import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAsset } from '@chainlib/chain/objects'
import { PrivateKey } from '@chainlib/ecc'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { World } from '../../../sandbox/world'
import { claimPoolFees, createAsset, fundPool, issueAsset, reserveAsset, updateAsset } from './assetOperations'
import type { Outcome } from './operations'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'

const issuer = '1.2.1066088'

let world: World
beforeAll(async () => {
  world = await joinWorld('issuers')
  const account = await FetchChain('getAccount', 'zorb-main')
  if (!account) throw new Error('The sandbox lacks zorb-main')
  const memoKey = PrivateKey.fromSeed('sandbox service memo key')
  const keys = [...matchKeys(account, 'open-counter-58'), [memoKey.toPublicKey().toString(), memoKey] as const]
  keyring.open({ login: { account: 'zorb-main', keys: new Map(keys) } })
})
afterAll(async () => {
  keyring.lock()
  await leaveWorld(world)
})

/** What the chain is asked to do, once the user has agreed. */
async function sent(task: Promise<Outcome>): Promise<unknown> {
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))
  TransactionConfirmActions.broadcast()
  expect(await task).toBe('included')
  const call = world.chain.calls.recorded('broadcast_transaction_with_callback').at(-1)
  return JSON.parse(JSON.stringify(call?.params.at(-1))).operations
}

async function asset(symbol: string): Promise<ChainAsset> {
  const found = await FetchChain('getAsset', symbol)
  if (!found) throw new Error(`The sandbox lacks ${symbol}`)
  return found
}

const terms = {
  max_supply: '1000000.5',
  market_fee_percent: '0.25',
  permissions: 79,
  flags: 1,
  description: '{"main":"tin"}',
  core_exchange_rate: { base: { amount: '1.5', asset_id: '1.3.0' }, quote: { amount: '2', asset_id: '1.3.1' } },
}

test('an asset is made, issued with a memo, and destroyed again', async () => {
  const draft = { ...terms, issuer, symbol: 'HARBORTIN', precision: 2, is_prediction_market: false }
  const rate = { base: { amount: '150000', asset_id: '1.3.0' }, quote: { amount: '200', asset_id: '1.3.1' } }
  const common_options = { max_supply: '100000050', market_fee_percent: 25, core_exchange_rate: rate }
  expect(await sent(createAsset(draft))).toMatchObject([[10, { symbol: 'HARBORTIN', common_options }]])

  const { id } = await asset('HARBORTIN')
  const issued = await sent(issueAsset('harbor-7', 'zorb-main', id, 700n, '谢谢'))
  expect(issued).toMatchObject([[14, { issue_to_account: '1.2.1124470', memo: { message: expect.any(String) } }]])
  await sent(issueAsset('zorb-main', 'zorb-main', id, 50n))
  expect(await sent(reserveAsset(50n, id, issuer))).toMatchObject([[15, { amount_to_reserve: { amount: '50' } }]])
})

test('the terms of a market-issued asset are sent along only when they change', async () => {
  const cny = await asset('CNY')
  const core_exchange_rate = { ...terms.core_exchange_rate, quote: { amount: '2', asset_id: cny.id } }
  const current = {
    feed_lifetime_sec: Number(cny.bitasset?.options['feed_lifetime_sec']),
    minimum_feeds: Number(cny.bitasset?.options['minimum_feeds']),
    force_settlement_delay_sec: Number(cny.bitasset?.options['force_settlement_delay_sec']),
    force_settlement_offset_percent: Number(cny.bitasset?.options['force_settlement_offset_percent']),
    maximum_force_settlement_volume: Number(cny.bitasset?.options['maximum_force_settlement_volume']),
    short_backing_asset: '1.3.0',
  }
  const update = { ...terms, max_supply: '900000000', asset: cny, core_exchange_rate, new_issuer: cny.issuer }
  const same = await sent(updateAsset({ ...update, bitasset_opts: current }))
  expect(same).toEqual([[11, expect.not.objectContaining({ new_issuer: expect.anything() })]])
  const other = await sent(updateAsset({ ...update, bitasset_opts: { ...current, minimum_feeds: 3 } }))
  expect(other).toMatchObject([
    [11, {}],
    [12, { new_options: { minimum_feeds: 3 } }],
  ])
})

test('the fee pool is filled exactly, and what is no amount is refused', async () => {
  const [core, gold] = await Promise.all([asset('BTS'), asset('HARBORGOLD')])
  expect(await sent(fundPool(issuer, core, gold, '8.2'))).toMatchObject([[16, { amount: '820000' }]])
  await expect(fundPool(issuer, core, gold, '1,5')).rejects.toThrow('1,5')
  await expect(claimPoolFees(issuer, gold, '')).rejects.toThrow('不是有效的数量')
})
