import { expect, test, vi } from 'vitest'
import { BaseStore } from './BaseStore'
import { type Dispatch, dispatcher } from './dispatcher'

function twoCounters() {
  const add = dispatcher.action<number>()
  class Counter extends BaseStore<{ total: number; name: string }> {
    constructor(name: string, handle?: (amount: number) => void) {
      super({ total: 0, name })
      this.follow(add, amount => {
        handle?.(amount)
        if (amount !== 0) this.setState({ total: this.getState().total + amount })
      })
    }
    reset() {
      this.setState({ total: 0 })
    }
  }
  return { add, Counter }
}

test('all stores handle an action before the first listener is called', () => {
  const { add, Counter } = twoCounters()
  const first = new Counter('first')
  const second = new Counter('second')
  const seen: number[][] = []
  const stop = first.listen(({ total }) => seen.push([total, second.getState().total]))
  add(2)
  add(3)
  stop()
  add(4)
  expect(seen).toEqual([
    [2, 2],
    [5, 5],
  ])
  expect(first.getState()).toEqual({ total: 9, name: 'first' })
})

test('a store that did not change keeps its state and notifies no listener', () => {
  const { add, Counter } = twoCounters()
  const store = new Counter('only')
  const before = store.getState()
  const listener = vi.fn()
  store.listen(listener)
  add(0)
  expect(listener).not.toHaveBeenCalled()
  expect(store.getState()).toBe(before)
})

test('a change outside an action notifies listeners at once', () => {
  const { Counter } = twoCounters()
  const store = new Counter('only')
  const listener = vi.fn()
  store.listen(listener)
  store.reset()
  expect(listener).toHaveBeenCalledExactlyOnceWith({ total: 0, name: 'only' })
})

test('the others are called after a listener that throws', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { add, Counter } = twoCounters()
  const failure = new Error('cannot draw')
  const heard = vi.fn()
  const [first, second] = [new Counter('first'), new Counter('second')]
  first.listen(() => {
    throw failure
  })
  first.listen(heard)
  second.listen(heard)
  add(1)
  expect(heard).toHaveBeenCalledTimes(2)
  expect(log).toHaveBeenCalledExactlyOnceWith('listener of a store', failure)
  log.mockRestore()
})

test('a listener that another one has removed is not called any more', () => {
  const { Counter } = twoCounters()
  const store = new Counter('only')
  const removed = vi.fn()
  store.listen(() => stop())
  const stop = store.listen(removed)
  store.reset()
  expect(removed).not.toHaveBeenCalled()
})

test("a handler's error reaches the caller, and the next action works", () => {
  const { add, Counter } = twoCounters()
  const sound = new Counter('sound')
  const listener = vi.fn()
  sound.listen(listener)
  new Counter('broken', amount => {
    if (amount === 1) throw new Error('no ones')
  })
  expect(() => add(1)).toThrow('no ones')
  expect(listener).toHaveBeenCalledTimes(1)
  add(2)
  expect(sound.getState().total).toBe(3)
})

test('a handler cannot call an action, but can defer it', async () => {
  const { add, Counter } = twoCounters()
  const other = dispatcher.action<string>()
  const heard = vi.fn()
  other.handlers.add(heard)
  new Counter('eager', amount => (amount === 1 ? other('now') : other.defer('later')))
  expect(() => add(1)).toThrow('use `defer`')
  add(2)
  expect(heard).not.toHaveBeenCalled()
  await Promise.resolve()
  expect(heard).toHaveBeenCalledExactlyOnceWith('later')
})

test('an asynchronous action dispatches later or never', async () => {
  const fetched = dispatcher.asyncAction(async (dispatch: Dispatch<string>, name: string) => {
    await Promise.resolve()
    if (name !== '') dispatch(`hello ${name}`)
    return name.length
  })
  const heard = vi.fn()
  fetched.handlers.add(heard)
  expect(await fetched('')).toBe(0)
  expect(heard).not.toHaveBeenCalled()
  expect(await fetched('ada')).toBe(3)
  expect(heard).toHaveBeenCalledExactlyOnceWith('hello ada')
})

test('a payload of the wrong shape does not compile', () => {
  const rename = dispatcher.action<{ name: string }>()
  // @ts-expect-error
  rename({ nam: 'ada' })
  // @ts-expect-error
  rename.handlers.add((payload: number) => payload)
})
