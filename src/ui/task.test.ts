import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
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
  ['refuses', async () => Promise.reject(new UserError('no funds'))],
  [
    'throws at once',
    () => {
      throw new UserError('no funds')
    },
  ],
])('a task that %s says so and frees the button; the next run starts without the old error', async (_, failing) => {
  const { states, start } = follow()
  await start(failing)
  expect(states.at(-1)).toEqual({ busy: false, error: 'no funds' })
  void start(async () => {})
  expect(states.at(-1)).toEqual({ busy: true, error: undefined })
})

test('a bug shows a general sentence, and its details go to the console', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const { states, start } = follow()
  const bug = new TypeError('x is undefined')
  await start(async () => Promise.reject(bug))
  expect(states.at(-1)).toEqual({ busy: false, error: text('app.unexpected_error') })
  expect(log).toHaveBeenCalledWith(expect.anything(), bug)
  log.mockRestore()
})
