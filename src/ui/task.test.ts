import { expect, test, vi } from 'vitest'
import { idle, oneTaskAtATime, type TaskState } from './task'

function follow() {
  const states: TaskState[] = []
  return { states, start: oneTaskAtATime(state => states.push(state)) }
}

test('a second tap does nothing until the first task has ended', async () => {
  const { states, start } = follow()
  let finish = () => {}
  const task = vi.fn(() => new Promise<void>(resolve => (finish = resolve)))
  const first = start(task)
  await start(task)
  expect(task).toHaveBeenCalledTimes(1)
  finish()
  await first
  expect(states).toEqual([{ busy: true, error: undefined }, idle])
  void start(task)
  expect(task).toHaveBeenCalledTimes(2)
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
])('a task that %s says so and frees the button; the next run starts without the old error', async (_, failing) => {
  const { states, start } = follow()
  await start(failing)
  expect(states.at(-1)).toEqual({ busy: false, error: new Error('no funds') })
  void start(async () => {})
  expect(states.at(-1)).toEqual({ busy: true, error: undefined })
})
