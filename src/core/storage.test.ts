import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from './storage'

class MemoryStorage {
  readonly items = new Map<string, string>()
  room = Number.POSITIVE_INFINITY
  getItem(key: string) {
    return this.items.get(key) ?? null
  }
  setItem(key: string, value: string) {
    if (value.length > this.room) throw new DOMException('full', 'QuotaExceededError')
    this.items.set(key, value)
  }
  removeItem(key: string) {
    this.items.delete(key)
  }
  clear() {
    this.items.clear()
  }
}

let platform: MemoryStorage

beforeEach(() => {
  platform = new MemoryStorage()
  vi.stubGlobal('localStorage', platform)
})
afterEach(() => vi.unstubAllGlobals())

test('a record is stored as JSON under the prefix and its name', () => {
  storage.set('settings_v3', { unit: 'ZORB.USDT' })
  expect([...platform.items]).toEqual([['_vantrix_wallet__settings_v3', '{"unit":"ZORB.USDT"}']])
  expect(storage.get('settings_v3', v.object({ unit: v.string() }), undefined)).toEqual({ unit: 'ZORB.USDT' })
  storage.remove('settings_v3')
  expect(storage.has('settings_v3')).toBe(false)
})

test('a shared record is stored as plain text without the prefix, and is cleared with all others', () => {
  storage.share('account_name', 'harbor-7')
  expect([...platform.items]).toEqual([['account_name', 'harbor-7']])
  storage.share('account_name', undefined)
  expect([...platform.items]).toEqual([])

  storage.share('account_name', 'harbor-7')
  storage.set('lang', 'en_US')
  storage.clear()
  expect([...platform.items]).toEqual([])
})

test.each([
  ['nothing', undefined, 'fallback'],
  ['false', 'false', 'fallback'],
  ['0', '0', 'fallback'],
  ['an empty text', '""', 'fallback'],
  ['null', 'null', 'fallback'],
  ['what is no JSON', 'undefined', 'fallback'],
  ['an empty record', '{}', {}],
  ['an empty list', '[]', []],
])('%s reads as written or as the fallback', (_, stored, read) => {
  if (stored !== undefined) platform.setItem('_vantrix_wallet__record', stored)
  expect(storage.get('record', v.unknown(), 'fallback')).toEqual(read)
  expect(storage.has('record')).toBe(stored !== undefined)
})

test('a record of another shape reads as the fallback', () => {
  storage.set('lang', { name: 'en_US' })
  expect(storage.get('lang', v.string(), 'zh_CN')).toBe('zh_CN')
})

test('set throws if the storage is full, and keeps the older record', () => {
  storage.set('lang', 'en_US')
  platform.room = 3
  expect(() => storage.set('lang', 'zh_CN')).toThrow('存储空间不足')
  expect(storage.get('lang', v.string(), '')).toBe('en_US')
})

test('without local storage get returns the fallback, and set throws', () => {
  vi.stubGlobal('localStorage', undefined)
  expect(storage.get('lang', v.string(), 'zh_CN')).toBe('zh_CN')
  expect(storage.has('lang')).toBe(false)
  storage.remove('lang')
  expect(() => storage.set('lang', 'en_US')).toThrow('不允许本应用保存数据')
})
