import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAsset } from '@chainlib/chain/objects'
import { aliceWithCoins } from '@testing/aliceWithCoins'
import { drawText } from '@testing/drawText'
import { ScriptedNode } from '@testing/ScriptedNode'
import { expect, test, vi } from 'vitest'
import { Balances } from './Balances'

test('amounts come before their values, which are never 0 while they are not known, and both at once on the way back', async () => {
  const head = { id: '2.1.0', time: new Date().toISOString().slice(0, 19), recent_slots_filled: '0' }
  const coins = [4344, 4360].map(place => {
    const [base, quote] = ['1.3.0', `1.3.${place}`].map(asset_id => ({ asset_id, amount: 1 }))
    const options = { core_exchange_rate: { base, quote } }
    return { id: `1.3.${place}`, symbol: `COIN${place}`, precision: 5, issuer: '1.2.3', options } as ChainAsset
  })
  const { balances, answers } = aliceWithCoins([4344, 4360])
  let answer = (_: readonly []) => {}
  const prices = new Promise<readonly []>(resolve => {
    answer = resolve
  })
  const node = new ScriptedNode([head, ...coins, ...balances], {
    ...answers,
    lookup_asset_symbols: () => [coins[0]],
    get_fill_order_history: () => prices,
  })
  setChainNode(node)
  await ChainStore.resetCache()
  const account = await FetchChain('getAccount', 'alice')
  if (!account) throw new Error('There is no account.')
  await Promise.all(coins.map(({ id }) => FetchChain('getAsset', id)))

  const page = drawText(<Balances of={account} />)
  expect(page.text()).toContain('1\u00a0COIN4360')
  expect(node.asked('get_fill_order_history')).toEqual([])
  await vi.waitUntil(() => node.asked('get_fill_order_history').length > 0)
  expect(page.text()).not.toContain('0\u00a0')
  answer([])
  await vi.waitUntil(() => !page.text().includes('--'))
  const text = page.text()
  expect(text).toMatch(/1\u00a0COIN4344$/)
  page.remove()
  const pageAgain = drawText(<Balances of={account} />)
  expect(pageAgain.text()).toBe(text)
  pageAgain.remove()
})
