import { STORAGE_KEY, storage } from '@core/storage'
import { AccountActions } from '@domain/user/AccountActions'
import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'
import { forgetCardsOfOthers, rememberCard, rememberedCard } from './rememberedCard'

const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))
beforeEach(() => stored.clear())

const card = { cardHolderStatus: '03', status: '04', cardNo: '6222 0219 8804 1736', cardImg: 'iVBOR', assetBalance: '' }

test('picture and last digits are kept until another account is the current one', () => {
  AccountActions.linkAccount('harbor-7')
  forgetCardsOfOthers()
  rememberCard('harbor-7', card)
  AccountActions.setToken('session')
  expect(rememberedCard('harbor-7')).toEqual({ picture: 'iVBOR', lastDigits: '1736' })
  expect([...stored.values()].join()).not.toContain('8804')
  expect(rememberedCard('pebble-3')).toEqual({})
  AccountActions.linkAccount('pebble-3')
  expect([...stored.keys()].filter(key => key.includes('card'))).toEqual([])
})

test('a record without an account is removed, and a card without a number replaces an earlier one', () => {
  storage.set('cardNo', card.cardNo)
  forgetCardsOfOthers()
  expect(storage.has('cardNo')).toBe(false)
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
