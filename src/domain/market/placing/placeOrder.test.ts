import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import type { MarketPair } from '@domain/money/market'
import { tapped } from '@domain/transactions/operations'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { keyring } from '@domain/wallet/keys/keyring'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { actAs } from '../../../../sandbox/chain/actAs'
import type { World } from '../../../../sandbox/world'
import { MarketsStore } from '../MarketsStore'
import { livePair } from '../PairSubscription'
import { emptyEntry, enterOrder, type Side, toOrderEntryForm } from './orderEntry'
import { dealRules, transactionRules } from './orderRules'
import { placeOrder } from './placeOrder'

const usdt = '1.3.4344'
const ztk = '1.3.4346'

let world: World
let account: ChainAccount
/** Addresses of the requests to the services. */
let asked: string[]
beforeEach(async () => {
  world = await joinWorld('placing')
  account = await openKeysOf('harbor-7', 'quiet-lantern-19')
  AccountActions.linkAccount(account.name)
  answer({ code: '1', data: true })
})
afterEach(async () => {
  keyring.lock()
  TransactionConfirmActions.close()
  await leaveWorld(world)
})

/** What the services reply when they are asked for the order limit. */
function answer(reply: object): void {
  asked = []
  vi.stubGlobal('fetch', async (address: string) => {
    asked.push(address)
    return Response.json(reply)
  })
}

async function marketOf(quoteSymbol: string, baseSymbol: string): Promise<MarketPair> {
  const [quote, base] = await FetchChain('getAsset', [quoteSymbol, baseSymbol])
  if (!quote || !base) throw new Error('The sandbox lacks an asset')
  return { quote, base }
}

function order(pair: MarketPair, side: Side, price: string, amount: string) {
  const priced = enterOrder(emptyEntry, 'priceText', price, side, pair)
  const form = toOrderEntryForm(enterOrder(priced, 'amountText', amount, side, pair), side, pair)
  return { account, pair, side, form }
}

const confirming = () => vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))

/** The transaction that reaches the node once the user has agreed. */
async function sentTransaction(): Promise<unknown> {
  await confirming()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('empty'))
  return world.chain.calls.recorded('broadcast_transaction_with_callback').at(-1)?.params.at(-1)
}

test.each([
  ['buy', 'buy', { amount: '1071550', asset_id: usdt }, { amount: '500000', asset_id: ztk }],
  ['sell', 'sell', { amount: '500000', asset_id: ztk }, { amount: '1071550', asset_id: usdt }],
] as const)('a %s order offers and wants what the form says', async (_, side, amount_to_sell, min_to_receive) => {
  const placing = placeOrder(order(await marketOf('ZORB.ZTK', 'ZORB.USDT'), side, '0.21431', '5'), dealRules, tapped())
  expect(await sentTransaction()).toMatchObject({
    operations: [[1, { seller: account.id, amount_to_sell, min_to_receive, fee: { asset_id: '1.3.4354' } }]],
  })
  expect(await placing).toBe('included')
  expect(new URL(asked[0] ?? '').searchParams.get('market')).toBe('ZORB.ZTK/ZORB.USDT')
})

test.each([
  ['refuse it with false, whatever the code', { code: '1', data: false }, '该账户暂时不能在此交易对下单'],
  ['refuse it with another code too', { code: '99', data: false, msg: 'Closed' }, '该账户暂时不能在此交易对下单'],
  ['cancel it', { code: '8' }, 'cancelled'],
  ['want a login, and refuse it', { code: '6' }, '需要登录，解锁后继续。'],
  ['let it through with any other refusal', { code: '99', data: null, msg: 'Busy' }, undefined],
])('the services %s', async (_, reply, end) => {
  answer(reply)
  const placing = placeOrder(
    order(await marketOf('ZORB.ZTK', 'ZORB.USDT'), 'buy', '0.2', '5'),
    dealRules,
    tapped(),
  ).catch(error => error.message)
  if (end === undefined) {
    await confirming()
    TransactionConfirmActions.close()
  }
  expect(await placing).toBe(end ?? 'cancelled')
})

test('services that cannot be reached hold the order back', async () => {
  vi.stubGlobal('fetch', vi.fn().mockRejectedValue(new TypeError('Failed to fetch')))
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  await expect(placeOrder(order(pair, 'buy', '0.2', '5'), dealRules, tapped())).rejects.toThrow()
  expect(TransactionConfirmStore.getState().slot.phase).toBe('empty')
})

test('a user who has left the page is not asked to confirm', async () => {
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  const page = new AbortController()
  const placing = placeOrder(order(pair, 'buy', '0.2', '5'), dealRules, tapped(page.signal))
  page.abort()
  expect(await placing).toBe('cancelled')
  expect(TransactionConfirmStore.getState().slot.phase).toBe('empty')
})

test('a second order waits for the answer to the first one', async () => {
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  const orders = [
    placeOrder(order(pair, 'buy', '0.2', '5'), dealRules, tapped()),
    placeOrder(order(pair, 'sell', '0.3', '5'), dealRules, tapped()),
  ]
  for (const placing of orders) {
    await confirming()
    TransactionConfirmActions.broadcast()
    expect(await placing).toBe('included')
  }
})

test('the price is compared with the latest trade of this market', async () => {
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  const leave = livePair.follow(pair)
  await vi.waitFor(() => expect(MarketsStore.getState().marketReady).toBe(true))
  await expect(placeOrder(order(pair, 'sell', '2', '5'), dealRules, tapped())).rejects.toThrow('高 10%')

  const other = placeOrder(order(await marketOf('ZORB.ETH', 'ZORB.USDT'), 'sell', '1', '1'), dealRules, tapped())
  await confirming()
  TransactionConfirmActions.close()
  expect(await other).toBe('cancelled')
  leave()
})

test('an amount beyond the supply of its asset is refused', async () => {
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  const huge = `1${'0'.repeat(400)}`
  await expect(placeOrder(order(pair, 'sell', huge, '5'), transactionRules, tapped())).rejects.toThrow(
    '1,000,000,000 USDT',
  )
  await expect(placeOrder(order(pair, 'sell', '1', huge), transactionRules, tapped())).rejects.toThrow(
    '10,000,000,000 ZTK',
  )
})

test('an asset of a prediction market is sold as a short', async () => {
  const placing = placeOrder(order(await marketOf('HARBORICE', 'BTS'), 'sell', '0.3', '20'), transactionRules, tapped())
  expect(await sentTransaction()).toMatchObject({
    operations: [
      [3, { delta_collateral: { amount: '2000000', asset_id: '1.3.0' }, delta_debt: { amount: '2000000' } }],
      [1, { amount_to_sell: { amount: '2000000' }, min_to_receive: { amount: '600000', asset_id: '1.3.0' } }],
    ],
  })
  expect(await placing).toBe('included')
})

test.each([
  ['ZDV', dealRules, '1.3.4354'],
  ["the chain's own asset", transactionRules, '1.3.0'],
])('the fee is paid in %s by the rules of a page', async (_, rules, asset_id) => {
  void placeOrder(order(await marketOf('ZORB.ZTK', 'ZORB.USDT'), 'buy', '0.2', '5'), rules, tapped())
  expect(await sentTransaction()).toMatchObject({ operations: [[1, { fee: { asset_id } }]] })
})

test('an account with a single coin trades, and what is sold and the fee come from one balance', async () => {
  account = await openKeysOf('brook-8', 'single-pebble-16')
  const pair = await marketOf('ZORB.ZTK', 'ZORB.USDT')
  // The second one would leave nothing for its cancellation.
  for (const amount of ['400', '399.979']) {
    await expect(placeOrder(order(pair, 'buy', '0.2', amount), dealRules, tapped())).rejects.toThrow(
      '余额不足以支付手续费',
    )
  }
  const placing = placeOrder(order(pair, 'buy', '0.2', '300'), dealRules, tapped())
  expect(await sentTransaction()).toMatchObject({ operations: [[1, { fee: { asset_id: usdt } }]] })
  expect(await placing).toBe('included')
})

test('an order whose fee has been spent while the dialog stood is not sent', async () => {
  const placing = placeOrder(order(await marketOf('ZORB.ZTK', 'ZORB.USDT'), 'buy', '0.2', '5'), dealRules, tapped())
  await confirming()
  actAs(world.chain, 'harbor-7', 'transfer', {
    from: account.id,
    to: '1.2.1124512',
    amount: { amount: 6_405_000, asset_id: '1.3.4354' },
  })
  world.chain.makeBlock()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() =>
    expect(TransactionConfirmStore.getState().slot).toMatchObject({ reason: '余额不足以支付手续费' }),
  )
  TransactionConfirmActions.close()
  expect(await placing).toBe('cancelled')
})
