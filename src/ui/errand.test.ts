import { expect, test, vi } from 'vitest'
import { type ErrandState, idle, oneErrandAtATime } from './errand'

function follow() {
  const states: ErrandState[] = []
  return { states, start: oneErrandAtATime(state => states.push(state)) }
}

test('a second tap does nothing until the first errand has ended', async () => {
  const { states, start } = follow()
  let finish = () => {}
  const errand = vi.fn(() => new Promise<void>(resolve => (finish = resolve)))
  const first = start(errand)
  await start(errand)
  expect(errand).toHaveBeenCalledTimes(1)
  finish()
  await first
  expect(states).toEqual([{ busy: true, error: undefined }, idle])
  void start(errand)
  expect(errand).toHaveBeenCalledTimes(2)
})

test.each([
  ['refuses', async () => Promise.reject(new Error('no funds'))],
  [
    'throws at once',
    () => {
      throw new Error('no funds')
    },
  ],
  ['refuses with a bare text', async () => Promise.reject('no funds')],
])('an errand that %s says so and frees the button; the next run starts without the old error', async (_, failing) => {
  const { states, start } = follow()
  await start(failing)
  expect(states.at(-1)).toEqual({ busy: false, error: new Error('no funds') })
  void start(async () => {})
  expect(states.at(-1)).toEqual({ busy: true, error: undefined })
})
