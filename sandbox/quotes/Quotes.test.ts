import { beforeEach, expect, test, vi } from 'vitest'
import type { ServiceRequest } from '../peers.ts'
import { World } from '../world.ts'

let world: World
beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-02T09:15:40Z') })
  world = new World('quotes')
  return () => {
    world.end()
    vi.useRealTimers()
  }
})

function bars(query: ServiceRequest['query'] = {}): unknown {
  const all = { symbol: 'BTCUSDT', interval: '1m', ...query }
  return world.quotes.answer({ method: 'GET', path: '/api/v3/klines', query: all, headers: {}, body: '' })?.body
}

test('bars of a minute each follow the price, and join without gaps', () => {
  const [first, second, running] = world.quotes.price.bars(3)
  expect(running?.start).toBe(Date.parse('2026-03-02T09:15:00Z'))
  expect(second?.open).toBe(first?.close)
  expect(running?.open).toBe(second?.close)
  expect(running?.high).toBeGreaterThan(running?.low ?? 0)
  expect(bars({ limit: '1' })).toEqual([
    [
      running?.start,
      ...[running?.open, running?.high, running?.low, running?.close].map(price => price?.toFixed(2)),
      '0.00',
      Date.parse('2026-03-02T09:15:59.999Z'),
    ],
  ])
  expect(bars()).toHaveLength(500)
})

test.each([
  [{ symbol: 'ETHUSDT' }, 'symbol'],
  [{ interval: '5m' }, 'interval'],
  [{ limit: '0' }, 'limit'],
])('refuses %o', (query, reason) => {
  expect(bars(query)).toEqual({ code: -1100, msg: expect.stringContaining(reason) })
})

test('a socket gets the streams that it names, each second, until it closes', () => {
  const received: unknown[] = []
  const socket = { send: (text: string) => received.push(JSON.parse(text)), close: () => {} }
  world.quotes.price.set(100_000)
  const line = world.quotes.connect(socket, '/quotes/stream', { streams: 'btcusdt@kline_1m/btcusdt@ticker' })
  world.quotes.price.set(101_000.5)
  vi.advanceTimersByTime(1_000)
  const before = world.quotes.price.at(Date.now() - 86_400_000)
  expect(received).toMatchObject([
    {
      stream: 'btcusdt@kline_1m',
      data: { k: { t: Date.parse('2026-03-02T09:15:00Z'), h: '101000.50', c: '101000.50' } },
    },
    { stream: 'btcusdt@ticker', data: { c: '101000.50', p: (101_000.5 - before).toFixed(2) } },
  ])
  line.closed()
  vi.advanceTimersByTime(3_000)
  expect(received).toHaveLength(2)
})
