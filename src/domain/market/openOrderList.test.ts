import type { ChainAsset, HistoryEntry, LimitOrderObject } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { openOrders, tradedAssets } from './openOrderList'
import { ownFills } from './ownFills'

const asset = (id: string, symbol: string) => ({ id, symbol, precision: 2 }) as ChainAsset
const usdt = asset('1.3.4344', 'ZORB.USDT')
const ztk = asset('1.3.4346', 'ZORB.ZTK')
const btc = asset('1.3.4360', 'ZORB.BTC')
const assets = [usdt, ztk, btc]
const market = { base: usdt, quote: ztk }

const sells = (sold: ChainAsset, amount: number, wanted: ChainAsset, price: number): LimitOrderObject => ({
  id: `1.7.${sold.symbol}${price}`,
  seller: '1.2.5',
  for_sale: amount,
  expiration: '2031-01-01T00:00:00',
  sell_price: { base: { asset_id: sold.id, amount }, quote: { asset_id: wanted.id, amount: price } },
})
const orders = [
  sells(ztk, 100, usdt, 300),
  sells(usdt, 200, ztk, 100),
  sells(btc, 100, usdt, 250),
  sells(ztk, 100, btc, 1),
]
const shown = (...input: Parameters<typeof openOrders>) =>
  openOrders(...input)?.map(({ order, quote, base }) => [
    order.isBid() ? 'buy' : 'sell',
    `${quote.symbol}/${base.symbol}`,
    order.getPrice(),
  ])

test('the orders of a market are in one list, the lowest price first', () => {
  expect(shown(orders, [], market)).toEqual([
    ['buy', 'ZORB.ZTK/ZORB.USDT', 2],
    ['sell', 'ZORB.ZTK/ZORB.USDT', 3],
  ])
  expect(shown(orders, [], { base: ztk, quote: usdt })).toEqual([
    ['buy', 'ZORB.USDT/ZORB.ZTK', 0.33333333],
    ['sell', 'ZORB.USDT/ZORB.ZTK', 0.5],
  ])
})

test('without a market every order has its own orientation', () => {
  expect(tradedAssets([...orders, undefined, null])).toEqual([ztk.id, usdt.id, btc.id])
  expect(shown(orders, assets)?.map(([, name]) => name)).toContain('ZORB.BTC/ZORB.ZTK')
})

test('there is no list while one of the orders or assets is unknown', () => {
  expect(openOrders([...orders, undefined], assets)).toBeUndefined()
  expect(openOrders(orders, [usdt, ztk, undefined])).toBeUndefined()
  expect(openOrders([...orders, undefined], [], market)).toBeUndefined()
  // Filled or cancelled in the meantime.
  expect(openOrders([...orders, null], assets)).toHaveLength(orders.length)
})

test('own trades are those of the account in the market', () => {
  const entry = (id: number, fields: HistoryEntry['op'][1], operation = 4): HistoryEntry => ({
    ...{ id: `1.11.${id}`, op: [operation, fields], block_num: id },
    ...{ trx_in_block: 0, op_in_trx: 0, virtual_op: 0 },
  })
  const fill = (pays: ChainAsset, receives: ChainAsset) => ({
    order_id: '1.7.1',
    pays: { asset_id: pays.id, amount: 200 },
    receives: { asset_id: receives.id, amount: 100 },
    fee: { asset_id: receives.id, amount: 0 },
  })
  const history = [
    entry(9, fill(usdt, ztk)),
    entry(8, fill(usdt, ztk), 77),
    entry(7, fill(btc, ztk)),
    entry(6, fill(ztk, usdt)),
  ]
  expect(ownFills(history, market).map(({ block, isBid }) => [block, isBid])).toEqual([
    [9, true],
    [6, false],
  ])
})
