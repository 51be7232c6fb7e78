import { drawText } from '@testing/drawText'
import { expect, test, vi } from 'vitest'
import { LocalSocket } from '../../../sandbox/chain/LocalSocket'
import { localFetch } from '../../../sandbox/localFetch'
import { World } from '../../../sandbox/world'
import { btcUsdt, useBtcUsdtQuote } from './btcUsdt'

function Price() {
  const quote = useBtcUsdtQuote()
  return quote ? `${quote.price} ${quote.percent}` : 'none'
}

test('one socket brings quote and bars; after a loss it comes back with the bars that were missed', async () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-02T09:15:40Z') })
  const world = new World('game quotes')
  vi.stubGlobal('WebSocket', LocalSocket.to(world.quotes, world))
  vi.stubGlobal('fetch', localFetch(world))
  world.quotes.price.set(100_000)

  const minutes = new Set<string>()
  const unfollow = btcUsdt.follow(60, ({ time, close }) => minutes.add(`${new Date(time).getUTCMinutes()}: ${close}`))
  const screen = drawText(<Price />)
  expect(screen.text()).toBe('none')
  await vi.advanceTimersByTimeAsync(1000)
  expect(screen.text()).toMatch(/^100000\.00 -?\d+\.\d\d%$/)
  expect([...minutes]).toEqual(['15: 100000'])
  expect(world.sockets.count().open).toEqual({ '/quotes/stream': 1 })

  world.disturbances.add({ path: '/quotes/stream', do: 'cut' })
  world.sockets.cut()
  await vi.advanceTimersByTimeAsync(0)
  expect(screen.text()).toBe('none')
  await vi.advanceTimersByTimeAsync(180_000)
  world.disturbances.lift()
  await vi.advanceTimersByTimeAsync(4000)
  expect(screen.text()).toMatch(/^100000\.00/)
  expect([...minutes]).toEqual(['15: 100000', '16: 100000', '17: 100000', '18: 100000'])

  unfollow()
  screen.remove()
  await vi.advanceTimersByTimeAsync(4000)
  expect(world.sockets.count().open).toEqual({})
  world.end()
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
