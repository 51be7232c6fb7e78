import { beforeEach, describe, expect, test } from 'vitest'
import { World } from '../../world.ts'
import { actAs } from '../actAs.ts'
import { markets } from '../seed.ts'
import { seedAccount, seedAsset } from '../seedAmounts.ts'
import { TestClient } from '../TestClient.ts'
import { placeOrder } from './placeOrder.ts'

const [usdt, gold, norate] = ['1.3.4344', '1.3.4380', '1.3.4372']
const [btc, cny, core] = ['1.3.4360', '1.3.113', '1.3.0']

let world: World
let node: TestClient

beforeEach(async () => {
  world = new World('market')
  world.chain.holdBlocks(true)
  node = await new TestClient(world.chain).login()
  return () => world.end()
})

/** Returns what an account holds, in whole units. */
function held(name: string, symbol: string): number {
  const { id, precision } = seedAsset(symbol)
  const owner = seedAccount(name)
  const balance = [...world.chain.objects.all('2.5')].find(held => held.owner === owner && held.asset_type === id)
  return Number(balance?.balance ?? 0) / 10 ** precision
}

function trade(as: string, sells: readonly [number, string], wants: readonly [number, string], seconds = 3_600): void {
  placeOrder(world.chain, { as, sells, wants, seconds })
  world.chain.makeBlock()
}

const sold = (name: string, symbol: string, act: () => void) => {
  const before = held(name, symbol)
  act()
  return Number((before - held(name, symbol)).toFixed(6))
}

// NORATE has no other orders.
test('an order is filled by the best price first, then the oldest order, at their prices', async () => {
  trade('harbor-7', [10, 'NORATE'], [30, 'ZORB.USDT'])
  trade('zorb-main', [10, 'NORATE'], [20, 'ZORB.USDT'])
  trade('harbor-7', [10, 'NORATE'], [20, 'ZORB.USDT'])
  const cost = sold('marble-21', 'ZORB.USDT', () => trade('marble-21', [100, 'ZORB.USDT'], [40, 'NORATE']))
  expect([cost, held('marble-21', 'NORATE')]).toEqual([100, 20])

  const book = await node.database('get_limit_orders', [usdt, norate, 50])
  expect(book).toMatchObject([
    { seller: seedAccount('marble-21'), for_sale: 60_000_000, sell_price: { base: { asset_id: usdt } } },
    { for_sale: 1_000_000, sell_price: { quote: { amount: 30_000_000, asset_id: usdt } } },
  ])
  const fills = await node.history('get_fill_order_history', [usdt, norate, 10])
  const makers = [seedAccount('harbor-7'), seedAccount('zorb-main')]
  expect(fills).toMatchObject([
    { op: { account_id: makers[0], is_maker: true, pays: { amount: 1_000_000, asset_id: norate } } },
    { op: { account_id: seedAccount('marble-21'), is_maker: false, receives: { asset_id: norate } } },
    { op: { account_id: makers[1], is_maker: true } },
    { op: { is_maker: false } },
  ])
  const entries = await node.history('get_account_history', [seedAccount('marble-21'), '1.11.0', 3, '1.11.0'])
  expect(entries).toMatchObject([{ op: [4, {}], virtual_op: 1 }, { op: [4, {}] }, { op: [1, {}] }])
})

describe('the issuer keeps a market fee', () => {
  const sell = () => trade('zorb-main', [9.99999, 'NORATE'], [20, 'ZORB.USDT'])
  const buy = () => trade('marble-21', [20, 'ZORB.USDT'], [9.99999, 'NORATE'])
  test.each([
    ['of what a purchase brings, rounded down', {}, [sell, buy], 1_999],
    ['of an older order too', {}, [buy, sell], 1_999],
    ['up to a limit', { max_market_fee: 500 }, [sell, buy], 500],
    ['only if it charges one', { flags: 0 }, [sell, buy], 0],
  ])('%s', async (_, change, orders, amount) => {
    world.chain.change(objects => {
      const asset = objects.need('1.3', norate)
      const options = { ...asset.options, flags: 1, market_fee_percent: 20, ...change }
      objects.put('1.3', { ...asset, options })
    })
    const earned = sold('zorb-main', 'ZORB.USDT', () => {
      for (const order of orders) order()
    })
    expect(earned).toBe(-20)
    expect(held('marble-21', 'NORATE')).toBe((999_999 - amount) / 100_000)
    const fills = await node.history('get_fill_order_history', [usdt, norate, 2])
    expect(fills).toContainEqual(
      expect.objectContaining({
        op: expect.objectContaining({
          receives: { amount: 999_999, asset_id: norate },
          fee: { amount, asset_id: norate },
        }),
      }),
    )
    expect(world.chain.objects.need('2.3', norate.replace('1.3', '2.3')).accumulated_fees).toBe(amount)
  })
})

test('an expired order returns what it had left to sell', () => {
  const before = held('marble-21', 'ZORB.USDT')
  trade('marble-21', [100, 'ZORB.USDT'], [1, 'NORATE'], 60)
  expect(held('marble-21', 'ZORB.USDT')).toBe(before - 100)
  world.clock.advance(61_000)
  world.chain.makeBlock()
  expect(held('marble-21', 'ZORB.USDT')).toBe(before)
})

test('a fill-or-kill order that cannot be filled changes nothing', () => {
  trade('zorb-main', [10, 'NORATE'], [20, 'ZORB.USDT'])
  const order = (amount: number) => () =>
    actAs(world.chain, 'marble-21', 'limit_order_create', {
      seller: seedAccount('marble-21'),
      amount_to_sell: { amount: 2 * amount, asset_id: usdt },
      min_to_receive: { amount: amount / 10, asset_id: norate },
      expiration: '2099-01-01T00:00:00',
      fill_or_kill: true,
    })
  expect(order(11_000_000)).toThrow('no orders fill this one at once')
  expect(
    sold('marble-21', 'ZORB.USDT', () => {
      order(10_000_000)()
      world.chain.makeBlock()
    }),
  ).toBe(20)
})

test('a called position buys its debt back and is closed', async () => {
  const [pebble, harbor] = ['pebble-3', 'harbor-7'].map(name => ({ borrower: seedAccount(name) }))
  expect(await node.database('get_call_orders', [cny, 300])).toMatchObject([pebble, harbor])
  const cost = sold('zorb-main', 'CNY', () => trade('zorb-main', [2_900, 'CNY'], [2_900 * 18, 'BTS']))
  expect(cost).toBe(2_900)
  expect(held('pebble-3', 'BTS')).toBeCloseTo(80_000 - 2_900 * 17 * 1.1)
  expect(await node.database('get_call_orders', [cny, 300])).toMatchObject([harbor])
})

test('notifies the subscribers of a market', async () => {
  const other = await new TestClient(world.chain).login()
  await node.database('subscribe_to_market', [7, usdt, norate])
  await other.database('subscribe_to_market', [8, usdt, gold])
  trade('zorb-main', [10, 'NORATE'], [20, 'ZORB.USDT'])
  expect(node.notices).toEqual([[7, [[expect.stringMatching(/^1\.7\.\d+$/)]]]])
  trade('marble-21', [20, 'ZORB.USDT'], [10, 'NORATE'])
  const fill = [
    [4, expect.objectContaining({ pays: { amount: 20_000_000, asset_id: usdt } })],
    [0, {}],
  ]
  expect(node.notices.at(-1)).toEqual([7, [expect.arrayContaining([fill, expect.stringMatching(/^1\.7\./)])]])
  await node.database('unsubscribe_from_market', [norate, usdt])
  trade('zorb-main', [10, 'NORATE'], [20, 'ZORB.USDT'])
  expect([node.notices.length, other.notices]).toEqual([2, []])
})

test('sums up trades in bars, oldest first, with the lower asset as the base', async () => {
  // The current hour may have no trade yet.
  const hour = Math.floor(world.clock.now() / 3_600_000)
  const time = (hours: number) => new Date((hour + hours) * 3_600_000).toISOString().slice(0, 19)
  const ask = (seconds: number, hours: number) =>
    node.history('get_market_history', [btc, usdt, seconds, time(-hours), time(-1)])
  const hourly = await ask(3_600, 50)
  expect(hourly).toHaveLength(50)
  expect(hourly).toMatchObject([{ key: { base: usdt, quote: btc, seconds: 3_600 } }, ...Array(49).fill({})])
  expect(await ask(300, 1_000)).toHaveLength(200)
  expect(await ask(77, 50)).toEqual([])
  expect(await node.history('get_market_history', [norate, usdt, 3_600, time(-50), time(24)])).toEqual([])

  trade('zorb-main', [10, 'NORATE'], [20, 'ZORB.USDT'])
  trade('zorb-main', [10, 'NORATE'], [30, 'ZORB.USDT'])
  trade('marble-21', [50, 'ZORB.USDT'], [16, 'NORATE'])
  expect(await node.history('get_market_history', [norate, usdt, 86_400, time(-50), time(24)])).toMatchObject([
    {
      key: { base: usdt, quote: norate },
      open_base: 20_000_000,
      open_quote: 1_000_000,
      high_base: 30_000_000,
      close_base: 30_000_000,
      low_base: 20_000_000,
      base_volume: 50_000_000,
      quote_volume: 2_000_000,
    },
  ])
})

test.each<[api: 'database' | 'history', method: string, params: unknown[]]>([
  ['database', 'get_limit_orders', [usdt, btc, 301]],
  ['database', 'get_call_orders', [cny, 301]],
  ['database', 'get_settle_orders', [cny, 301]],
  ['history', 'get_fill_order_history', [usdt, btc, 101]],
])('%s.%s refuses a limit that is too high', async (api, method, params) => {
  await expect(node[api](method, params)).rejects.toThrow('must not exceed')
})

test('an asset of a prediction market is borrowed against the same amount of collateral', () => {
  const ice = '1.3.4382'
  const borrow = (collateral: number, debt: number) => () =>
    actAs(world.chain, 'harbor-7', 'call_order_update', {
      funding_account: seedAccount('harbor-7'),
      delta_collateral: { amount: collateral, asset_id: core },
      delta_debt: { amount: debt, asset_id: ice },
      extensions: undefined,
    })
  const borrowTen = () => {
    borrow(1_000_000, 1_000_000)()
    world.chain.makeBlock()
  }
  expect(borrow(1_100_000, 1_000_000)).toThrow('the same amount of collateral and debt')
  expect(sold('harbor-7', 'BTS', borrowTen)).toBeCloseTo(10.48)
  expect(held('harbor-7', 'HARBORICE')).toBe(10)
})

test('no market starts with orders that match', () => {
  const orders = [...world.chain.objects.all('1.7')].map(({ sell_price: { base, quote } }) => ({
    assets: `${base.asset_id} ${quote.asset_id}`,
    ratio: Number(base.amount) / Number(quote.amount),
  }))
  const best = (sells: string, wants: string) =>
    Math.max(...orders.filter(({ assets }) => assets === `${sells} ${wants}`).map(({ ratio }) => ratio))
  for (const [base, quotes] of Object.entries(markets)) {
    for (const quote of quotes) {
      const [low, high] = [seedAsset(base).id, seedAsset(quote).id]
      expect(best(low, high) * best(high, low), `${quote}/${base}`).toBeLessThan(1)
    }
  }
})

test('a position needs collateral for its debt', async () => {
  const borrow = (collateral: number, debt: number) => () =>
    actAs(world.chain, 'harbor-7', 'call_order_update', {
      funding_account: seedAccount('harbor-7'),
      delta_collateral: { amount: collateral * 100_000, asset_id: core },
      delta_debt: { amount: debt * 10_000, asset_id: cny },
      extensions: undefined,
    })
  expect(borrow(0, 300)).toThrow('does not cover the debt')
  expect(borrow(0, -601)).toThrow('insufficient balance')
  borrow(5_000, 100)()
  world.chain.makeBlock()
  expect(held('harbor-7', 'CNY')).toBe(100)
  expect(await node.database('get_call_orders', [cny, 300])).toContainEqual(
    expect.objectContaining({ borrower: seedAccount('harbor-7'), debt: 7_000_000, collateral: 3_050_000_000 }),
  )
})
