import { memoryStorage } from '@testing/memoryStorage'
import 'fake-indexeddb/auto'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { Apis } from '@chainlib-ws'
import { nodes } from '@core/config'
import { MarketsStore } from '@domain/market/MarketsStore'
import { livePair } from '@domain/market/PairSubscription'
import type { MarketPair } from '@domain/money/market'
import { BlockchainActions, BlockchainStore } from '@domain/node/BlockchainStore'
import { reconnect, willTransitionTo } from '@domain/node/connection'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { LocalSocket } from '../../sandbox/chain/LocalSocket'
import { placeOrder } from '../../sandbox/chain/market/placeOrder'
import { World } from '../../sandbox/world'

let world: World
beforeAll(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  world = new World('open market')
  world.chain.holdBlocks(true)
  const stored = new Map<string, string>()
  vi.stubGlobal('localStorage', memoryStorage(stored))
  vi.stubGlobal('WebSocket', LocalSocket.to(world.chain, world))
  await willTransitionTo()
})
afterAll(async () => {
  // Otherwise the app would reconnect.
  BlockchainActions.updatePhase('offline')
  await Apis.close()
  world.end()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

async function marketOf(quoteSymbol: string, baseSymbol: string): Promise<MarketPair> {
  const [quote, base] = await FetchChain('getAsset', [quoteSymbol, baseSymbol])
  if (!quote || !base) throw new Error('The sandbox lacks an asset')
  return { base, quote }
}

/** Places an order that sells 10 NORATE at this price. */
function offer(price: number, base = 'ZORB.USDT'): void {
  placeOrder(world.chain, { as: 'zorb-main', sells: [10, 'NORATE'], wants: [10 * price, base] })
  world.chain.makeBlock()
}

const shown = () => {
  const { activeMarket, marketData } = MarketsStore.getState()
  return [activeMarket?.base.symbol, ...marketData.combinedAsks.map(({ order }) => order.getPrice())]
}
const node = () => SettingsStore.getState().settings.activeNode ?? ''

test('an open market follows the chain over lost lines, other nodes and other pairs', async () => {
  const leave = livePair.follow(await marketOf('NORATE', 'ZORB.USDT'))
  offer(9)
  await expect.poll(shown).toEqual(['ZORB.USDT', 9])

  // Stops the clock: if the second loss came more than 6 s after the first, the app would reconnect by itself.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now())
  const first = node()
  world.disturbances.add({ path: new URL(first).pathname, do: 'refuse' })
  world.sockets.cut()
  offer(8)
  await expect.poll(shown).toEqual(['ZORB.USDT', 8, 9])
  expect(node()).not.toBe(first)
  offer(7)
  await expect.poll(shown).toEqual(['ZORB.USDT', 7, 8, 9])

  SettingsActions.changeSetting({ setting: 'apiServer', value: nodes[4]?.url ?? '' })
  await reconnect()
  expect(node()).toBe(nodes[4]?.url)
  offer(6)
  await expect.poll(shown).toEqual(['ZORB.USDT', 6, 7, 8, 9])

  livePair.follow(await marketOf('NORATE', 'BTS'))
  leave()
  world.sockets.cut()
  await expect.poll(() => BlockchainStore.getState().phase).toBe('offline')
  // As the frame does every few seconds.
  await reconnect()
  offer(5, 'BTS')
  offer(5)
  await expect.poll(shown).toEqual(['BTS', 5])
})
