import { STORAGE_KEY, storage } from '@core/storage'
import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'
import { rememberCard, rememberedCard } from './rememberedCard'

const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))
beforeEach(() => stored.clear())

const card = { cardHolderStatus: '03', status: '04', cardNo: '6222 0219 8804 1736', cardImg: 'iVBOR', assetBalance: '' }

test('picture and last digits are kept, for their own account only', () => {
  rememberCard('harbor-7', card)
  expect(rememberedCard('harbor-7')).toEqual({ picture: 'iVBOR', lastDigits: '1736' })
  expect([...stored.values()].join()).not.toContain('8804')
  expect(rememberedCard('pebble-3')).toEqual({})
  expect([...stored]).toEqual([])
})

test('a record without an account is removed, and a card without a number replaces an earlier one', () => {
  storage.set('cardNo', card.cardNo)
  expect(rememberedCard('harbor-7')).toEqual({})
  expect([...stored]).toEqual([])
  rememberCard('harbor-7', card)
  rememberCard('harbor-7', { ...card, cardNo: '', cardImg: '' })
  expect(rememberedCard('harbor-7')).toEqual({ picture: undefined, lastDigits: undefined })
})

test('a full storage keeps what fits', () => {
  const setItem = localStorage.setItem.bind(localStorage)
  vi.spyOn(localStorage, 'setItem').mockImplementation((key, value) => {
    if (key === `${STORAGE_KEY}cardImg`) throw new DOMException('full', 'QuotaExceededError')
    setItem(key, value)
  })
  vi.spyOn(console, 'warn').mockReturnValue()
  rememberCard('harbor-7', card)
  expect(rememberedCard('harbor-7')).toEqual({ picture: undefined, lastDigits: '1736' })
})
