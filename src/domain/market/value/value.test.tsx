import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import type { AssetAmount, ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { queryClient } from '@core/queryClient'
import { drawText } from '@testing/drawText'
import { ScriptedNode } from '@testing/ScriptedNode'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useMarketStats } from '../useMarketStats'
import { BalanceValueComponent } from './BalanceValueComponent'
import { EquivalentValueComponent } from './EquivalentValueComponent'
import { equivalentValue } from './equivalentValue'
import { TotalBalanceValue } from './TotalBalanceValue'

// Without a page there is no polling.
vi.hoisted(() => Object.assign(globalThis, { window: globalThis }))

const core = '1.3.0'
const [usdt, btc, cny, quiet] = ['1.3.4344', '1.3.4360', '1.3.113', '1.3.4372']

const ratio = (base: string, amount: number, quote: string, quoteAmount: number): PriceRatio => ({
  base: { amount, asset_id: base },
  quote: { amount: quoteAmount, asset_id: quote },
})
const asset = (id: string, symbol: string, precision: number, core_exchange_rate: PriceRatio, more = {}) =>
  ({ id, symbol, precision, issuer: '1.2.3', options: { core_exchange_rate }, ...more }) as ChainAsset

const feed = { current_feed: { settlement_price: ratio(cny, 1, core, 20) } }
const assets = {
  usdt: asset(usdt, 'ZORB.USDT', 6, ratio(core, 100, usdt, 1)),
  btc: asset(btc, 'ZORB.BTC', 8, ratio(core, 1, btc, 1)),
  cny: asset(cny, 'CNY', 4, ratio(core, 1, cny, 1), { bitasset: feed }),
  quiet: asset(quiet, 'NORATE', 5, ratio(core, 1, quiet, 1)),
}

// One BTC unit has last cost 900 units of USDT.
const last = ratio(usdt, 900, btc, 1)
test.each<[string, keyof typeof assets, keyof typeof assets, number | undefined]>([
  ['itself', 'quiet', 'quiet', 45],
  ['the reference asset, by the last price', 'btc', 'usdt', 40_500],
  ['another unit, through the reference asset', 'usdt', 'btc', 0.05],
  ['the reference asset, by its feed', 'cny', 'usdt', 9],
  ['another unit, by its feed', 'cny', 'btc', 0.01],
  ['nothing without a price', 'quiet', 'usdt', undefined],
  ['nothing in a unit without a price', 'btc', 'quiet', undefined],
])('45 are worth %s', (_, from, unit, value) => {
  const priced = (name: keyof typeof assets) => ({ asset: assets[name], last: name === 'btc' ? last : undefined })
  const worth = equivalentValue(45n, priced(from), priced(unit), assets.usdt)
  expect(worth && Number(worth.toFixed(4))).toBe(value)
})

const now = Date.parse('2026-01-02T12:00:10Z')
const head = { id: '2.1.0', time: '2026-01-02T12:00:09', recent_slots_filled: '0' }
const bucket = (quote: string) => ({
  key: { base: usdt, quote, open: '2026-01-02T11:00:00' },
  ...{ open_base: 800, open_quote: 1, close_base: 900, close_quote: 1 },
  ...{ base_volume: 0, quote_volume: 0 },
})
const fill = (pays: AssetAmount, receives: AssetAmount, time = '2026-01-02T12:00:00') => ({
  time,
  op: { pays, receives },
})
const [paid, bought] = [
  { amount: 900, asset_id: usdt },
  { amount: 1, asset_id: btc },
]
type Fills = readonly ReturnType<typeof fill>[]
let fills: Fills | Promise<Fills>
let otherFills: readonly [] | Promise<never>
let node: ScriptedNode

beforeEach(async () => {
  vi.useFakeTimers({ now })
  vi.spyOn(console, 'info').mockReturnValue()
  const balances = [
    { id: '2.5.1', owner: '1.2.5', asset_type: btc, balance: 2_000 },
    { id: '2.5.2', owner: '1.2.5', asset_type: quiet, balance: 2_000 },
  ]
  node = new ScriptedNode([head, assets.usdt, assets.btc, assets.quiet, ...balances], {
    lookup_asset_symbols: () => [assets.usdt],
    get_market_history: (_: string, quote: string) => (quote === btc ? [bucket(quote)] : []),
    get_fill_order_history: (_: string, quote: string) => (quote === btc ? fills : otherFills),
  })
  fills = [fill(paid, bought)]
  otherFills = []
  setChainNode(node)
  await ChainStore.resetCache()
})
afterEach(() => {
  queryClient.clear()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

async function shown(drawn: ReactNode): Promise<string> {
  const drawing = drawText(drawn)
  await vi.advanceTimersByTimeAsync(500)
  const text = drawing.text()
  drawing.remove()
  return text
}

test.each([
  ['in the reference asset', <BalanceValueComponent key="" balance="2.5.1" />, '1.8\u00a0USDT'],
  ['in its own asset', <BalanceValueComponent key="" balance="2.5.1" toAsset={btc} />, '0\u00a0BTC'],
  ['without a price', <BalanceValueComponent key="" balance="2.5.2" />, '0\u00a0USDT'],
  [
    'with decimals',
    <EquivalentValueComponent key="" amount={9_000_000} fromAsset={usdt} toAsset={btc} />,
    '0.0001\u00a0BTC',
  ],
])('a value %s', async (_, drawn, text) => expect(await shown(drawn)).toBe(text))

test.each([
  ['bought', [fill(paid, bought)], '1.8'],
  ['sold', [fill(bought, paid)], '1.8'],
  ['traded 49 hours ago', [fill(paid, bought, '2025-12-31T11:00:10')], '1.8'],
  ['traded 51 hours ago', [fill(paid, bought, '2025-12-31T09:00:10')], '0'],
  ['traded in too small an amount', [fill({ ...paid, amount: 0 }, bought)], '0'],
  ['never traded', [], '0'],
])('a coin that was last %s', async (_, trades, worth) => {
  fills = trades
  expect(await shown(<BalanceValueComponent balance="2.5.1" />)).toBe(`${worth}\u00a0USDT`)
})

test.each([-1, 365])('values and markets stay current when the phone’s clock moves by %i days', async days => {
  const drawing = drawText([
    <BalanceValueComponent key="value" balance="2.5.1" />,
    <Change key="change" every={6_000} />,
  ])
  await vi.advanceTimersByTimeAsync(500)
  vi.setSystemTime(now + days * 86_400_000)
  fills = [fill({ ...paid, amount: 800 }, bought)]
  await vi.advanceTimersByTimeAsync(8_000)
  expect(drawing.text()).toBe('1.6\u00a0USDT12.50')
  drawing.remove()
})

test('the price of an old trade does not count either before the first block of a connection', async () => {
  fills = [fill(paid, bought, '2025-12-31T09:00:10')]
  chainClock.forgetHead()
  expect(await shown(<BalanceValueComponent balance="2.5.1" />)).toBe('0\u00a0USDT')
})

test('values follow the last trade, and stay while it cannot be read', async () => {
  const drawing = drawText(<BalanceValueComponent balance="2.5.1" />)
  await vi.advanceTimersByTimeAsync(500)
  fills = [fill({ ...paid, amount: 800 }, bought)]
  await vi.advanceTimersByTimeAsync(8_000)
  expect(drawing.text()).toBe('1.6\u00a0USDT')
  setChainNode(undefined)
  await vi.advanceTimersByTimeAsync(8_000)
  expect(drawing.text()).toBe('1.6\u00a0USDT')
  fills = [fill(paid, bought)]
  setChainNode(node)
  await vi.advanceTimersByTimeAsync(8_000)
  expect(drawing.text()).toBe('1.8\u00a0USDT')
  drawing.remove()
})

test('a coin that is hardly traded is looked at once a minute, and soon after a failure or a change of the amount', async () => {
  const tradeAt = (amount: number) => {
    fills = [fill({ ...paid, amount }, bought, '2026-01-02T11:50:00')]
  }
  tradeAt(900)
  const { text, draw, remove } = drawText(<EquivalentValueComponent amount={2_000} fromAsset={btc} />)
  await vi.advanceTimersByTimeAsync(500)
  tradeAt(800)
  await vi.advanceTimersByTimeAsync(59_000)
  expect(node.asked('get_fill_order_history')).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(3_000)
  expect(text()).toBe('1.6\u00a0USDT')
  setChainNode(undefined)
  await vi.advanceTimersByTimeAsync(62_000)
  setChainNode(node)
  tradeAt(700)
  await vi.advanceTimersByTimeAsync(8_000)
  expect(text()).toBe('1.4\u00a0USDT')
  tradeAt(600)
  draw(<EquivalentValueComponent amount={3_000} fromAsset={btc} />)
  await vi.advanceTimersByTimeAsync(8_000)
  expect(text()).toBe('1.8\u00a0USDT')
  remove()
})

test('a price that is never answered delays no other', async () => {
  const drawing = drawText(['2.5.1', '2.5.2'].map(id => <BalanceValueComponent key={id} balance={id} />))
  await vi.advanceTimersByTimeAsync(500)
  fills = [fill({ ...paid, amount: 800 }, bought)]
  otherFills = new Promise(() => {})
  await vi.advanceTimersByTimeAsync(8_000)
  expect(drawing.text()).toBe('1.6\u00a0USDT0\u00a0USDT')
  drawing.remove()
})

test('a price that arrives after its page was left does not show later', async () => {
  const leave = drawText(<BalanceValueComponent balance="2.5.1" />).remove
  await vi.advanceTimersByTimeAsync(500)
  let answer = (_: Fills) => {}
  fills = new Promise(resolve => {
    answer = resolve
  })
  await vi.advanceTimersByTimeAsync(8_000)
  leave()
  queryClient.clear()
  answer([fill(paid, bought)])
  await vi.advanceTimersByTimeAsync(0)
  fills = new Promise(() => {})
  expect(await shown(<BalanceValueComponent balance="2.5.1" />)).toBe('------')
})

test.each([0, -1])('ten prices a second at most, each in its turn, after a clock change of %i days', async days => {
  const coins = Array.from({ length: 90 }, (_, place) => asset(`1.3.${9_000 + place}`, `COIN${place}`, 5, last))
  for (const coin of coins) node.objects.set(coin.id, coin)
  const amounts = coins.map(({ id }) => ({ id, asset: id, amount: 1n }))
  const drawing = drawText(<TotalBalanceValue holdings={{ balances: amounts }} />)
  await vi.advanceTimersByTimeAsync(500)
  const asked = () => node.asked('get_fill_order_history').map(([, quote]) => quote)
  expect(asked()).toHaveLength(90)
  await vi.advanceTimersByTimeAsync(60_000)
  vi.setSystemTime(Date.now() + days * 86_400_000)
  const before = asked().length
  await vi.advanceTimersByTimeAsync(8_000)
  const again = asked().slice(before)
  expect(again).toHaveLength(80)
  expect(new Set(again).size).toBe(80)
  drawing.remove()
  await vi.advanceTimersByTimeAsync(8_000)
  expect(asked()).toHaveLength(before + 80)
})

test('the total adds what is held, on order and pledged, less what is owed', async () => {
  const balances = [
    { id: '2.5.1', asset: btc, amount: 2_000n },
    { id: '2.5.2', asset: quiet, amount: 2_000n },
    { id: '2.5.3', asset: usdt, amount: 1_000_000n },
  ]
  const [onOrder, collateral, debt] = [new Map([[btc, 1_000n]]), new Map([[usdt, 500_000n]]), new Map([[btc, 500n]])]
  expect(await shown(<TotalBalanceValue holdings={{ balances, onOrder, collateral, debt }} />)).toBe('3.75\u00a0USDT')
  expect(await shown(<TotalBalanceValue holdings={{ debt }} />)).toBe('-0.45\u00a0USDT')
  expect(await shown(<TotalBalanceValue holdings={{ balances, isComplete: false }} />)).toBe('------')
})

const pair = { base: assets.usdt, quote: assets.btc }
const Change = ({ every }: { every?: number }) => useMarketStats(pair, every)?.change

test('a market is read once a period for all rows, then only from its newest bucket on, and not after they are gone', async () => {
  const drawing = drawText(
    [6_000, 6_000, 6_000, 7_000].map((every, place) => <Change every={every} key={String(place)} />),
  )
  await vi.advanceTimersByTimeAsync(100)
  expect(drawing.text()).toBe('12.50'.repeat(4))
  expect(node.asked('get_market_history')).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(node.asked('get_market_history')).toHaveLength(6)
  expect(node.asked('get_market_history').map(([, , , from]) => from)).toEqual([
    '2025-12-31T10:00:09',
    ...Array(5).fill('2026-01-02T11:00:00'),
  ])
  expect(drawing.text()).toBe('12.50'.repeat(4))
  drawing.remove()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(node.asked('get_market_history')).toHaveLength(6)
})

test('without an interval a market is read until there is an answer', async () => {
  setChainNode(undefined)
  const drawing = drawText(<Change />)
  await vi.advanceTimersByTimeAsync(100)
  setChainNode(node)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(drawing.text()).toBe('12.50')
  expect(node.asked('get_market_history')).toHaveLength(1)
  drawing.remove()
})

test('a market that is opened again is read again, also after the clock of the phone has been set back', async () => {
  const reads = []
  for (const shift of [0, 1_000, 6_000, -8 * 3_600_000]) {
    vi.setSystemTime(Date.now() + shift)
    const drawing = drawText(<Change />)
    await vi.advanceTimersByTimeAsync(100)
    reads.push(node.asked('get_market_history').length)
    drawing.remove()
  }
  expect(reads).toEqual([1, 1, 2, 3])
})

const Latest = () => useMarketStats(pair, 6_000)?.latestPrice

test('the latest fill of a market is requested at first and after each trade', async () => {
  let paid = 900
  const fill = () => ({ op: { pays: { asset_id: usdt, amount: paid }, receives: { asset_id: btc, amount: 1 } } })
  node = new ScriptedNode([], {
    get_market_history: () => [{ ...bucket(btc), base_volume: paid }],
    get_fill_order_history: () => [fill()],
  })
  setChainNode(node)
  const drawing = drawText(<Latest />)
  await vi.advanceTimersByTimeAsync(12_100)
  expect(drawing.text()).toBe('90000')
  expect(node.asked('get_fill_order_history')).toHaveLength(1)
  paid = 800
  await vi.advanceTimersByTimeAsync(12_000)
  expect(drawing.text()).toBe('80000')
  expect(node.asked('get_fill_order_history')).toHaveLength(2)
  drawing.remove()
})
