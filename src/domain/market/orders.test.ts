import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { Apis } from '@chainlib-ws'
import { Asset } from '@domain/money/Asset'
import { LimitOrderCreate } from '@domain/money/orders/LimitOrderCreate'
import { SentStore } from '@domain/transactions/sent/SentStore'
import { resultOf, TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { World } from '../../../sandbox/world'
import { cancelLimitOrder, createLimitOrder2, createPredictionShort } from './orders'
import { openOrderText, orderText } from './orderText'

const [core, cny, usdt, norate, ltc] = ['1.3.0', '1.3.113', '1.3.4344', '1.3.4372', '1.3.4365']
const feeAsset = '1.3.4354'

let world: World
let user: ChainAccount

beforeEach(async () => {
  world = await joinWorld('orders')
  user = await openKeysOf('harbor-7', 'quiet-lantern-19')
})
afterEach(async () => {
  keyring.lock()
  TransactionConfirmActions.close()
  await leaveWorld(world)
})

function order(sells: readonly [number, string], wants: readonly [number, string], expiration?: Date) {
  const [for_sale, to_receive] = [sells, wants].map(([amount, asset_id]) => new Asset({ amount, asset_id }))
  if (!for_sale || !to_receive) throw new Error('An order has two sides')
  const fee = { amount: 0, asset_id: feeAsset }
  return new LimitOrderCreate({ for_sale, to_receive, seller: user.id, fee, ...(expiration && { expiration }) })
}

/** What the confirm dialog shows, once the user has agreed to it. */
async function confirmed() {
  const slot = await vi.waitFor(() => {
    const { slot } = TransactionConfirmStore.getState()
    if (slot.phase !== 'waiting') throw new Error('Nothing to confirm yet')
    return slot
  })
  TransactionConfirmActions.broadcast()
  return slot.task
}

const openOrders = () => [...(ChainStore.getAccount(user.id)?.orders ?? [])]

test('an order stands for five years, until its owner cancels it, and both name what it trades', async () => {
  const before = openOrders()
  const placing = createLimitOrder2(order([100_000, norate], [5_000_000, usdt], new Date(0)), 'sell')
  const terms = '以单价 5 USDT 卖出 1 NORATE'
  expect(await confirmed()).toMatchObject({ appendParams: { type: 'sell' }, result: `已下单：${terms}` })
  expect(await placing).toBe('included')
  const placed = await vi.waitUntil(() => openOrders().find(id => !before.includes(id)))
  const object = await FetchChain('getObject', placed)
  expect(object).toMatchObject({ for_sale: 100_000, sell_price: { quote: { amount: 5_000_000, asset_id: usdt } } })
  const leftMs = Date.parse(`${object?.['expiration']}Z`) - Date.now()
  expect(leftMs / (365.25 * 86_400_000)).toBeCloseTo(5, 1)

  const cancelling = cancelLimitOrder(user.id, placed)
  const cancellation = await confirmed()
  expect(cancellation.appendParams).toEqual({ type: 'summary', text: `撤销订单：${terms}` })
  expect(await cancelling).toBe('included')
  expect(resultOf(cancellation)).toBe(`已撤单：${terms}`)
  await vi.waitFor(() => expect(openOrders()).toEqual(before))
})

test('after a cancellation the user reads what was left of the order, not what was left at the tap', async () => {
  const [id = ''] = openOrders()
  const held = () => ChainStore.getObject(id) ?? { id }
  const whole = await openOrderText(id)
  const cancelling = cancelLimitOrder(user.id, id)
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))
  world.chain.change(objects => objects.putAny({ ...objects.need('1.7', id), for_sale: 1000 }))
  await vi.waitFor(() => expect(held()).toMatchObject({ for_sale: 1000 }))
  const rest = await openOrderText(id)
  const cancellation = await confirmed()
  expect(await cancelling).toBe('included')
  expect(rest).not.toBe(whole)
  expect(resultOf(cancellation)).toBe(`已撤单：${rest}`)
})

test.each([
  ['a block fills a part of the order', 1000, /^撤单前已部分成交：以单价 .+，退回 0.0\d+ [A-Z]+$/],
  ['nothing is filled', undefined, /^已撤单：/],
])('if %s while its cancellation is on the way, the last notice is right', async (_, for_sale, last) => {
  const [id = ''] = openOrders()
  const send = SentStore.send.bind(SentStore)
  vi.spyOn(SentStore, 'send').mockImplementationOnce((...sent) => {
    if (for_sale) world.chain.change(objects => objects.putAny({ ...objects.need('1.7', id), for_sale }))
    return send(...sent)
  })
  void cancelLimitOrder(user.id, id)
  await confirmed()
  await vi.waitFor(() => expect(ChainStore.getAccount(user.id)?.history?.[0]?.op).toMatchObject([2, { order: id }]))
  // Subscribers of the cache learn of the history a little later.
  await new Promise(resolve => setTimeout(resolve, 2 * ChainStore.dispatchFrequency))
  expect(NotificationStore.getState().notification?.message).toMatch(last)
})

test.each([
  ['buy', [140, usdt], [10_000_000_000, norate], '以单价 0.0000000014 USDT 买入 100,000 NORATE'],
  ['sell', [1, norate], [3, usdt], '以单价 0.3 USDT 卖出 0.00001 NORATE'],
  ['buy', [100_000_000, usdt], [100_000_000, ltc], '以单价 100 USDT 买入 1 LTC（扣除市场手续费后至少获得 0.998 LTC）'],
] as const)('a notice about an order to %s %j for %j says: %s', async (side, sells, wants, terms) => {
  const [sold, received] = [sells, wants].map(([amount, asset_id]) => ({ amount, asset_id }))
  if (sold && received) expect(await orderText(side, sold, received)).toBe(terms)
})

test('a declined order is cancelled; one that cannot be prepared throws', async () => {
  const placing = createLimitOrder2(order([100_000, norate], [5_000_000, usdt]))
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))
  TransactionConfirmActions.close()
  expect(await placing).toBe('cancelled')
  await Apis.close()
  await expect(cancelLimitOrder(user.id, '1.7.1')).rejects.toThrow()
})

test('a short borrows what it sells, in one transaction', async () => {
  const collateral = new Asset({ amount: 500_000_000, asset_id: core })
  const placing = createPredictionShort(order([1_000_000, cny], [2_500_000_000, core]), collateral)
  await confirmed()
  expect(await placing).toBe('included')
  const [sent] = world.chain.calls.recorded('broadcast_transaction_with_callback')
  expect(sent?.params.at(-1)).toMatchObject({
    operations: [
      [3, { funding_account: user.id, delta_collateral: { asset_id: core }, delta_debt: { amount: '1000000' } }],
      [1, { seller: user.id, amount_to_sell: { amount: '1000000', asset_id: cny } }],
    ],
  })
})
