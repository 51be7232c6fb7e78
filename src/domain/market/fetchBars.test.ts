import { setChainNode } from '@chainlib/chain/ChainNode'
import { chainClock } from '@chainlib/chain/chainClock'
import type { ChainAsset } from '@chainlib/chain/objects'
import { ScriptedNode } from '@testing/ScriptedNode'
import { afterEach, expect, test, vi } from 'vitest'
import { fetchBars } from './fetchBars'

const pair = { base: { id: '1.3.1' } as ChainAsset, quote: { id: '1.3.2' } as ChainAsset }

afterEach(() => {
  setChainNode(undefined)
  chainClock.forgetHead()
  vi.useRealTimers()
})

// 200 buckets of five minutes, the most that a node returns at once, are 16 hours and 40 minutes.
test.each([
  [
    'all of them',
    undefined,
    [
      ['2025-12-31T10:00:01', '2026-01-01T02:40:01'],
      ['2026-01-01T02:40:01', '2026-01-01T19:20:01'],
      ['2026-01-01T19:20:01', '2026-01-03T12:00:00'],
    ],
  ],
  ['the newest ones', '2026-01-02T11:50:00', [['2026-01-02T11:50:00', '2026-01-03T12:00:00']]],
  [
    'those since the phone was asleep',
    '2026-01-01T12:00:00',
    [
      ['2026-01-01T12:00:00', '2026-01-01T19:20:01'],
      ['2026-01-01T19:20:01', '2026-01-03T12:00:00'],
    ],
  ],
])('of the bars of five minutes reads %s, without a gap', async (_, since, periods) => {
  // The phone's clock is a year slow.
  vi.useFakeTimers({ now: Date.parse('2025-01-02T12:00:00Z') })
  chainClock.headSeen('2026-01-02T12:00:00')
  const node = new ScriptedNode([], { get_market_history: (...period: string[]) => [period.slice(3).join()] })
  setChainNode(node)
  const { price } = await fetchBars(pair, {
    bucketSize: 300,
    since: since === undefined ? undefined : Date.parse(`${since}Z`),
    sizes: false,
  })
  expect(price).toEqual(periods.map(period => period.join()))
})
