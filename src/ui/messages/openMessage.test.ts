import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MessageStore, openMessage } from './openMessage'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const shown = () => MessageStore.getState().message

test('a new word replaces the old one and has its own time', () => {
  openMessage('copied')
  vi.advanceTimersByTime(900)
  openMessage('saved', 2000)
  vi.advanceTimersByTime(1900)
  // The same word again does not last longer.
  openMessage('saved', 2000)
  expect(shown()).toBe('saved')
  vi.advanceTimersByTime(100)
  expect(shown()).toBe('')
})
