import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { Apis } from '@chainlib-ws'
import type { MarketPair } from '@domain/money/market'
import { connect, joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { NodeConnection } from '../../../sandbox/chain/connection'
import { placeOrder } from '../../../sandbox/chain/market/placeOrder'
import type { World } from '../../../sandbox/world'
import { MarketsActions } from './MarketsActions'
import { MarketsStore } from './MarketsStore'
import { PairSubscription } from './PairSubscription'

let world: World
let live: PairSubscription
/** NORATE has no orders at the start: its book holds what a test puts into it. */
let quiet: MarketPair
let busy: MarketPair
let pegged: MarketPair

beforeEach(async () => {
  world = await joinWorld('market')
  world.chain.holdBlocks(true)
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: vi.fn() })
  quiet = await pairOf('NORATE', 'ZORB.USDT')
  busy = await pairOf('ZORB.BTC', 'ZORB.USDT')
  // Its last bar has begun, also if the test runs at the start of one.
  trade('harbor-7', [0.001, 'ZORB.BTC'], [1, 'ZORB.USDT'])
  pegged = await pairOf('CNY', 'BTS')
  live = new PairSubscription()
  MarketsActions.changeBucketSize(14_400)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
})
afterEach(async () => {
  live.follow(quiet)()
  await settled()
  vi.useRealTimers()
  await leaveWorld(world)
})

async function pairOf(quoteSymbol: string, baseSymbol: string): Promise<MarketPair> {
  const [quote, base] = await FetchChain('getAsset', [quoteSymbol, baseSymbol])
  if (!quote || !base) throw new Error('The sandbox lacks an asset')
  return { base, quote }
}

const market = () => MarketsStore.getState()
const settled = () => vi.advanceTimersByTimeAsync(0)
/** The time in which notices are gathered. */
const gathered = () => vi.advanceTimersByTimeAsync(500)
const asked = (method: string) => world.chain.calls.recorded(method).length

function trade(as: string, sells: readonly [number, string], wants: readonly [number, string]): void {
  placeOrder(world.chain, { as, sells, wants })
  world.chain.makeBlock()
}
const offer = (amount: number, price: number) => trade('zorb-main', [amount, 'NORATE'], [amount * price, 'ZORB.USDT'])
const take = (amount: number, price: number) => trade('marble-21', [amount * price, 'ZORB.USDT'], [amount, 'NORATE'])
const asks = () => market().marketData.combinedAsks.map(({ order }) => order.getPrice())

/** Changes the items of each market notice. */
function changeReports(change: (items: readonly unknown[]) => readonly unknown[]): void {
  const { reportMarkets } = NodeConnection.prototype
  vi.spyOn(NodeConnection.prototype, 'reportMarkets').mockImplementation(function (this: NodeConnection, events) {
    reportMarkets.call(this, new Map([...events].map(([market, items]) => [market, change(items)])))
  })
}

test('a market is read whole, and follows the chain from then on', async () => {
  offer(10, 3)
  live.follow(quiet)
  expect(market()).toMatchObject({ activeMarket: quiet, marketReady: false })
  await settled()
  expect(market().marketReady).toBe(true)
  expect(asks()).toEqual([3])

  offer(10, 2)
  offer(10, 2.5)
  const readings = asked('get_limit_orders')
  await gathered()
  expect(asks()).toEqual([2, 2.5, 3])
  expect(asked('get_limit_orders')).toBe(readings + 1)
  expect(asked('get_fill_order_history')).toBe(1)

  take(5, 2)
  await gathered()
  expect(market().activeMarketHistory.map(fill => fill.getPrice())).toEqual([2])
  expect(market().priceData?.at(-1)).toMatchObject({ close: 2, volume: 5 })
})

test('a market follows a node that also sends whole records', async () => {
  changeReports(items => [{ id: '1.20.5' }, null, [null, null], ...items])
  live.follow(quiet)
  await settled()
  offer(10, 3)
  take(5, 3)
  await gathered()
  expect(asks()).toEqual([3])
  expect(market().activeMarketHistory).toHaveLength(1)
})

test.each([
  ['its id', (item: unknown) => item],
  ['its record', (item: unknown) => (typeof item === 'string' ? { id: item } : item)],
])('a limit order, reported by %s, makes the app read no positions', async (_, reported) => {
  changeReports(items => items.map(reported))
  live.follow(pegged)
  await settled()
  trade('harbor-7', [1, 'BTS'], [1, 'CNY'])
  await gathered()
  expect(asked('get_limit_orders')).toBe(2)
  expect(asked('get_call_orders')).toBe(1)
})

test('after a fill only the last two bars are asked for, and join the others', async () => {
  live.follow(busy)
  await settled()
  const bars = market().priceData ?? []
  expect(bars.length).toBeGreaterThan(400)
  expect(asked('get_market_history')).toBe(3)
  trade('harbor-7', [0.001, 'ZORB.BTC'], [1, 'ZORB.USDT'])
  await gathered()
  expect(asked('get_market_history')).toBe(4)
  const [, , , from] = world.chain.calls.recorded('get_market_history').at(-1)?.params ?? []
  expect(Date.parse(`${from}Z`)).toBe(bars.at(-2)?.time)
  expect(market().priceData?.slice(0, -1)).toEqual(bars.slice(0, -1))
  expect(market().priceData?.at(-1)?.volume).toBeGreaterThan(bars.at(-1)?.volume ?? 0)
})

test('a width that was left and chosen again during a read of the last bars has all its bars', async () => {
  live.follow(busy)
  await settled()
  const count = market().priceData?.length
  world.chain.calls.disturb({ method: 'get_market_history', do: 'hang' })
  trade('harbor-7', [0.001, 'ZORB.BTC'], [1, 'ZORB.USDT'])
  await gathered()
  live.changeBucketSize(86_400)
  live.changeBucketSize(14_400)
  world.chain.calls.calm({})
  await settled()
  expect(market().priceData).toHaveLength(count ?? 0)
})

test('an answer for a market that was left never shows, and its subscription ends', async () => {
  world.chain.calls.disturb({ method: 'get_limit_orders', argument: busy.quote.id, do: 'hang' })
  live.follow(busy)
  await settled()
  live.follow(quiet)
  await settled()
  expect(market()).toMatchObject({ activeMarket: quiet, marketReady: true })
  world.chain.calls.calm({})
  await settled()
  expect(market().activeMarket).toBe(quiet)
  expect(asked('unsubscribe_from_market')).toBe(1)
  expect(asked('subscribe_to_market')).toBe(2)
})

test('a market that is followed again before the node has ended its subscription stays subscribed', async () => {
  live.follow(quiet)()
  await settled()
  expect(market().activeMarket).toBeUndefined()
  const leave = live.follow(quiet)
  await settled()
  leave()
  await Promise.resolve()
  live.follow(quiet)
  await settled()
  offer(10, 2)
  await gathered()
  expect(asks()).toEqual([2])
})

test('a page that opens on the same market keeps it; the page that closes cannot take it away', async () => {
  const leave = live.follow(quiet)
  await settled()
  leave()
  live.follow({ ...quiet })
  await settled()
  leave()
  await settled()
  expect(market().marketReady).toBe(true)
  expect(asked('subscribe_to_market')).toBe(1)
  expect(asked('unsubscribe_from_market')).toBe(0)
})

test('what cannot be read is read again after a while, as long as it is wanted', async () => {
  world.chain.calls.disturb({ method: 'get_fill_order_history', do: 'refuse', text: 'busy', times: 2 })
  live.follow(quiet)
  await vi.advanceTimersByTimeAsync(5_000)
  expect(market().marketReady).toBe(false)
  await vi.advanceTimersByTimeAsync(5_000)
  expect(market().marketReady).toBe(true)
  expect(asked('subscribe_to_market')).toBe(1)
})

test('orders and trades do not wait for the bars, and a failed read can be repeated at once', async () => {
  world.chain.calls.disturb({ method: 'get_market_history', do: 'refuse', text: 'no history' })
  live.follow(busy)
  await settled()
  expect(market()).toMatchObject({ marketReady: true, priceData: undefined, failed: { book: false, bars: true } })
  expect(asks().length).toBeGreaterThan(0)
  expect(market().activeMarketHistory.length).toBeGreaterThan(0)
  trade('harbor-7', [0.001, 'ZORB.BTC'], [1, 'ZORB.USDT'])
  const newest = market().activeMarketHistory[0]
  await gathered()
  expect(market().activeMarketHistory[0]).not.toBe(newest)

  world.chain.calls.calm({})
  live.readAgain()
  expect(market().failed.bars).toBe(false)
  await settled()
  expect(market().priceData?.length).toBeGreaterThan(400)
})

test('a lost answer freezes neither the open market nor the next one', async () => {
  live.follow(quiet)
  await settled()
  world.chain.calls.disturb({ method: 'get_limit_orders', do: 'hang', times: 1 })
  offer(10, 2)
  await gathered()
  expect(asks()).toEqual([])
  await vi.advanceTimersByTimeAsync(15_000)
  expect(asks()).toEqual([2])

  world.chain.calls.disturb({ method: 'unsubscribe_from_market', do: 'hang', times: 1 })
  live.follow(busy)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(market()).toMatchObject({ activeMarket: busy, marketReady: true })
})

test('a new connection subscribes again and catches up', async () => {
  live.follow(quiet)
  await settled()
  await Apis.close()
  offer(10, 4)
  vi.useRealTimers()
  await connect()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  live.renew()
  await settled()
  expect(asks()).toEqual([4])
  offer(10, 3)
  await gathered()
  expect(asks()).toEqual([3, 4])
  live.renew()
  await settled()
  expect(asked('subscribe_to_market')).toBe(2)
})

test('bars of another width take the place of all bars, once they are there', async () => {
  live.follow(busy)
  await settled()
  const change = live.changeBucketSize(86_400)
  expect(market()).toMatchObject({ bucketSize: 86_400, priceData: undefined, marketReady: true })
  await settled()
  await change
  // Long ago not every day had a trade.
  const [before, last] = market().priceData?.slice(-2) ?? []
  expect((last?.time ?? 0) - (before?.time ?? 0)).toBe(86_400_000)
  await live.changeBucketSize(86_400)
})

test('a stored width that the node does not offer gives way to its widest', async () => {
  MarketsActions.changeBucketSize(77)
  live.follow(busy)
  await settled()
  expect(market().bucketSize).toBe(86_400)
  expect(market().priceData?.length).toBeGreaterThan(50)
})

test('a position that cannot be read is left out, and the rest of the market shows', async () => {
  const positions = [...world.chain.objects.all('1.8')]
  const none = { amount: 0, asset_id: '1.3.0' }
  world.chain.calls.disturb({
    method: 'get_call_orders',
    do: 'answer',
    body: [...positions, { ...positions[0], id: '1.8.999', call_price: { base: none, quote: none } }],
  })
  live.follow(pegged)
  await settled()
  expect(market().marketReady).toBe(true)
  expect(market().marketCallOrders.size).toBe(1)
})

test('positions enter the book of a pegged market when the feed calls them, and leave it when they are closed', async () => {
  live.follow(pegged)
  await settled()
  const called = () =>
    market()
      .marketData.combinedBids.find(({ order }) => order.isCall())
      ?.order.amountToReceive().amount
  expect(called()).toBe(2_900_0000)
  expect(market().marketSettleOrders).toHaveLength(1)

  const data = pegged.quote.bitasset
  if (!data) throw new Error('CNY has lost its feed')
  const feed = (price: number) => {
    const settlement_price = {
      base: { amount: 1_0000, asset_id: pegged.quote.id },
      quote: { amount: price * 1_00000, asset_id: pegged.base.id },
    }
    ChainStore.onUpdate([[{ ...data, current_feed: { ...data.current_feed, settlement_price } }]])
  }
  feed(15)
  expect(called()).toBeUndefined()
  feed(25)
  expect(called()).toBe(3_500_0000)
  expect(market().feedPrice?.toReal()).toBe(25)

  ChainStore.onUpdate([[...market().marketCallOrders.keys()].slice(0, 1)])
  expect(called()).toBe(600_0000)
  const asked = world.chain.calls.recorded('get_call_orders').length
  expect(asked).toBe(1)
})
