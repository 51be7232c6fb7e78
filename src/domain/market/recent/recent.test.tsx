import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainAccount, HistoryEntry } from '@chainlib/chain/objects'
import { drawText } from '@testing/drawText'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { actAs } from '../../../../sandbox/chain/actAs'
import { recordOperation } from '../../../../sandbox/chain/history'
import { placeOrder } from '../../../../sandbox/chain/market/placeOrder'
import type { World } from '../../../../sandbox/world'
import { placedOrders } from './placedOrders'
import { RecentTransactions } from './RecentTransactions'

const amount = { amount: 1, asset_id: '1.3.0' }
const placing = { amount_to_sell: amount, min_to_receive: amount }
const entry = (id: number, block_num: number, virtual_op = 0, operation = 1): HistoryEntry => ({
  id: `1.11.${id}`,
  op: [operation, placing],
  block_num,
  trx_in_block: 0,
  op_in_trx: 0,
  virtual_op,
})
const account = (...history: HistoryEntry[]) => ({ history }) as unknown as ChainAccount

test('orders of all accounts stand in one list, each once, the newest first', () => {
  // The app does not know operation 77.
  const one = account(entry(5, 20, 1), entry(4, 20, 2), entry(3, 10, 0, 77))
  const other = account(entry(6, 30), entry(5, 20, 1), entry(1, 5))
  const ids = placedOrders([one, undefined, null, other, {} as ChainAccount]).map(({ id }) => id)
  expect(ids).toEqual(['1.11.6', '1.11.4', '1.11.5', '1.11.1'])
})

let world: World
beforeEach(async () => {
  world = await joinWorld('recent')
  world.chain.holdBlocks(true)
})
afterEach(() => {
  vi.restoreAllMocks()
  return leaveWorld(world)
})

test('both sides of a market read alike, and new orders appear by themselves', async () => {
  const drawing = drawText(<RecentTransactions accountsList={['pebble-3', 'marble-21']} limit={2} />)
  const place = (sells: readonly [number, string], wants: readonly [number, string]) => {
    placeOrder(world.chain, { as: 'marble-21', sells, wants })
    world.chain.makeBlock()
  }
  await vi.waitUntil(() => ChainStore.getAccount('marble-21')?.history)
  place([100, 'ZORB.USDT'], [50, 'NORATE'])
  await vi.waitFor(() =>
    expect(drawing.text()).toMatch(/更好NORATE\/USDTmarble-21价格 买入 2.00 USDT总额 100\sUSDT数量 50\sNORATE时间 \d/),
  )
  place([20, 'BTS'], [0.5, 'ZORB.USDT'])
  await vi.waitFor(() =>
    expect(drawing.text()).toMatch(/更好BTS\/USDTmarble-21价格 卖出 0.025 USDT总额 0.5\sUSDT数量 20\sBTS/),
  )
  place([20, 'BTS'], [0.6, 'ZORB.USDT'])
  await vi.waitFor(() => expect(drawing.text()).toMatch(/更好BTS\/USDTmarble-21价格 卖出 0.03 USDT.*查看更多$/))
  drawing.remove()
})

test('a hundred tiny payments to the user hide no orders', async () => {
  const [from, to] = ['1.2.1124512', '1.2.1124470']
  for (let amount = 1; amount <= 100; amount += 1)
    actAs(world.chain, 'marble-21', 'transfer', { from, to, amount: { amount, asset_id: '1.3.0' } })
  world.chain.makeBlock()
  const drawing = drawText(<RecentTransactions accountsList={['harbor-7']} />)
  await vi.waitFor(() => expect(drawing.text().match(/价格 /g)).toHaveLength(5))
  drawing.remove()
})

test('orders appear after a node has refused the history once', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.spyOn(console, 'warn').mockReturnValue()
  world.chain.calls.disturb({ method: 'get_account_history', do: 'refuse', times: 1 })
  const drawing = drawText(<RecentTransactions accountsList={['harbor-7']} />)
  await vi.waitUntil(() => vi.mocked(console.warn).mock.calls.length > 0)
  vi.advanceTimersByTime(5_000)
  vi.useRealTimers()
  await vi.waitFor(() => expect(drawing.text()).toContain('价格 '))
  drawing.remove()
})

test('a list that ends before the history does says how far it has looked', async () => {
  const [from, to] = ['1.2.1124512', '1.2.1124470']
  world.chain.change(objects => {
    for (let place = 0; place < 1_100; place += 1) {
      const position = { block_num: 1_000 + place, trx_in_block: 0, op_in_trx: 0 }
      recordOperation(objects, { wire: [0, { from, to }], result: [0, {}], accounts: [to] }, position)
    }
  })
  const drawing = drawText(<RecentTransactions accountsList={['harbor-7']} />)
  await vi.waitFor(() => expect(drawing.text()).toBe('最近 1,000 条账户记录中没有相关内容'))
  placeOrder(world.chain, { as: 'harbor-7', sells: [7, 'ZORB.USDT'], wants: [2, 'NORATE'] })
  world.chain.makeBlock()
  await vi.waitFor(() =>
    expect(drawing.text()).toMatch(/更好NORATE\/USDT价格.*更早的不显示：只查找最近 1,000 条账户记录$/),
  )
  drawing.remove()
})
