import { drawText } from '@testing/drawText'
import { afterEach, expect, test, vi } from 'vitest'
import { UserError } from './UserError'
import { useRead } from './useRead'

// Without a page there is no polling.
vi.hoisted(() => Object.assign(globalThis, { window: globalThis }))
afterEach(() => void vi.useRealTimers())

const fee = async () => '0.1'
const closed = (coin: string) => Promise.reject(new UserError(`${coin} is closed`))
const silent = () => new Promise<string>(() => {})
let answer: (coin: string) => Promise<string>
let reload: () => void

function Fee({ coin }: { coin: string }) {
  const read = useRead({ queryKey: ['fee', coin], queryFn: () => answer(coin) })
  reload = read.reload
  return [read.data ?? 'loading', read.confirmed && 'confirmed', read.failure].filter(Boolean).join(' ')
}

test('data are confirmed by an answer to this visit, and the reason of a failure belongs to its request and visit', async () => {
  vi.useFakeTimers()
  const page = drawText(null)
  for (const [visit, coin, nextAnswer, ms, text] of [
    ['first', 'BTC', closed, 100, 'loading BTC is closed'],
    ['first', 'ETH', closed, 100, 'loading ETH is closed'],
    ['first', 'ETH', silent, 31_000, 'loading ETH is closed'],
    ['first', 'BTC', silent, 100, 'loading'],
    ['second', 'LTC', fee, 100, '0.1 confirmed'],
    ['third', 'LTC', closed, 100, '0.1 LTC is closed'],
    ['third', 'LTC', fee, 31_000, '0.1 confirmed'],
    ['fourth', 'LTC', closed, 100, '0.1 LTC is closed'],
    ['fifth', 'LTC', silent, 100, '0.1'],
    ['fifth', 'KVQ', fee, 100, '0.1 confirmed'],
    ['sixth', 'KVQ', silent, 100, '0.1'],
  ] as const) {
    answer = nextAnswer
    page.draw(<Fee key={visit} coin={coin} />)
    await vi.advanceTimersByTimeAsync(ms)
    expect(page.text(), `${visit} visit, ${coin}`).toBe(text)
  }
  page.remove()
})

test('after a tap a read without data is loading as at first', async () => {
  vi.useFakeTimers()
  answer = closed
  const page = drawText(<Fee coin="ZDV" />)
  await vi.advanceTimersByTimeAsync(100)
  expect(page.text()).toBe('loading ZDV is closed')
  answer = silent
  reload()
  await vi.advanceTimersByTimeAsync(100)
  expect(page.text()).toBe('loading')
  page.remove()
})
