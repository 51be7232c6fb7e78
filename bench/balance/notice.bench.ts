import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { useAccount } from '@domain/live/useChainObject'
import { Balances } from '@screens/balance/Balances'
import { aliceWithCoins } from '@testing/aliceWithCoins'
import { drawText } from '@testing/drawText'
import { noticeAtOnce } from '@testing/noticeAtOnce'
import { ScriptedNode } from '@testing/ScriptedNode'
import { createElement } from 'react'
import { beforeAll, bench, describe, expect, vi } from 'vitest'

const drawn = vi.hoisted(() => ({ amounts: 0 }))
vi.mock(import('@domain/money/formatNumber'), async original => {
  const module = await original()
  const trimmedNumber: typeof module.trimmedNumber = (...args) => {
    drawn.amounts += 1
    return module.trimmedNumber(...args)
  }
  return { ...module, trimmedNumber }
})

const usdt = '1.3.4344'
const now = new Date().toISOString().slice(0, 19)
const asset = (id: string, symbol: string) => {
  const core_exchange_rate = { base: { amount: 1, asset_id: '1.3.0' }, quote: { amount: 1, asset_id: id } }
  return { id, symbol, precision: 5, issuer: '1.2.3', options: { core_exchange_rate } }
}
const places = Array.from({ length: 100 }, (_, index) => index + 1)
const { balances, answers } = aliceWithCoins(places)
const node = new ScriptedNode(
  [
    { id: '2.1.0', time: now, recent_slots_filled: '0' },
    asset(usdt, 'ZORB.USDT'),
    ...balances,
    ...places.map(place => asset(`1.3.${place}`, `COIN${place}`)),
  ],
  {
    ...answers,
    lookup_asset_symbols: () => [asset(usdt, 'ZORB.USDT')],
    get_fill_order_history: (base: string, quote: string) => [
      { time: now, op: { pays: { amount: 2, asset_id: base }, receives: { amount: 1, asset_id: quote } } },
    ],
  },
)

function Page() {
  const alice = useAccount('alice')
  return alice && createElement(Balances, { of: alice })
}

let notices = 0

function notice() {
  notices += 1
  noticeAtOnce({ ...balances[50], id: '2.5.51', balance: 100_000 * (1 + notices) })
}

let screen: ReturnType<typeof drawText>
beforeAll(async () => {
  setChainNode(node)
  await ChainStore.resetCache()
  screen = drawText(createElement(Page))
  // Each of the 100 coins is worth two USDT.
  await vi.waitUntil(() => screen.text().includes('200\u00a0USDT'), { timeout: 10_000 })
})

// Wanted: an amount, its value and the total are drawn again, nothing else.
describe('100 balances with their values', () => {
  bench('a notice that changes one of them, until the screen shows it', notice, {
    setup() {
      notices = 0
      drawn.amounts = 0
    },
    teardown() {
      expect(drawn.amounts).toBe(3 * notices)
    },
  })
})
