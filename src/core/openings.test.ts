import { afterEach, expect, test, vi } from 'vitest'
import { isOpening, keyOpenings } from './openings'

afterEach(() => vi.unstubAllGlobals())

test.each([
  // WebKit reloads an address that is opened over itself, and keeps the state of its entry.
  { type: 'navigate', state: { key: 'k1', isSent: true }, keeps: {}, isNew: true },
  { type: 'navigate', state: null, keeps: {}, isNew: true },
  { type: 'reload', state: { key: 'k1', isSent: true }, keeps: { isSent: true }, isNew: false },
  { type: 'back_forward', state: { usr: '/home' }, keeps: { usr: '/home' }, isNew: true },
])('a page with the state $state that loads by "$type" keeps $keeps', ({ type, state, keeps, isNew }) => {
  const history = { state, replaceState: (next: typeof state) => Object.assign(history, { state: next }) }
  vi.stubGlobal('history', history)
  vi.stubGlobal('performance', { getEntriesByType: () => [{ type }] })
  vi.stubGlobal('addEventListener', () => {})
  keyOpenings(() => '')
  expect(history.state).toEqual({ ...keeps, key: expect.any(String) })
  expect(isOpening(String(history.state?.key))).toBe(isNew)
})
