import { expect, test } from 'vitest'
import { type ChartBar, followBars } from './feed'

const bar = (time: number, close = 1): ChartBar => ({ time, open: 1, high: 1, low: 1, close, volume: 1 })

/** A feed that answers when told, and a listener that writes down what it hears. */
function follow() {
  const heard: unknown[] = []
  let answer = (_: readonly ChartBar[] | Promise<never>) => {}
  const list = new Promise<readonly ChartBar[]>(resolve => {
    answer = resolve
  })
  let onBar: ((bar: ChartBar) => void) | undefined
  const feed = {
    bars: () => list,
    follow: (_: number, listener: (bar: ChartBar) => void) => {
      onBar = listener
      return () => heard.push('unfollowed')
    },
  }
  const end = followBars(feed, 60, {
    onBars: bars => heard.push(bars.map(({ time }) => time)),
    onBar: ({ time, close }) => heard.push(`${time}: ${close}`),
    onError: error => heard.push(error),
  })
  const load = async (bars: readonly ChartBar[] | Promise<never>) => {
    answer(bars)
    await list.catch(() => {})
  }
  return { heard, end, load, trade: (live: ChartBar) => onBar?.(live) }
}

test('a bar that begins while the list loads follows after it', async () => {
  const { heard, load, trade } = follow()
  trade(bar(2, 7))
  trade(bar(3))
  expect(heard).toEqual([])
  await load([bar(1), bar(2, 8)])
  trade(bar(3, 9))
  expect(heard).toEqual([[1, 2], '3: 1', '3: 9'])
})

test('nothing is reported after the end', async () => {
  const { heard, end, load, trade } = follow()
  end()
  await load([bar(1)])
  trade(bar(2))
  end()
  expect(heard).toEqual(['unfollowed'])
})

test('a list that cannot be loaded ends the live bars', async () => {
  const { heard, load, trade } = follow()
  const error = new Error('No connection')
  await load(Promise.reject(error))
  trade(bar(1))
  expect(heard).toEqual(['unfollowed', error])
})
