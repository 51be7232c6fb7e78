import { memoryStorage } from '@testing/memoryStorage'
import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { storedList } from './storedList'

test('this page knows the entries that a full storage has not taken, until it removes them', () => {
  const records = new Map<string, string>()
  const platform = memoryStorage(records)
  vi.stubGlobal('localStorage', platform)
  vi.spyOn(console, 'warn').mockReturnValue()
  const entry = v.object({ id: v.number(), state: v.string() })
  const list = storedList('payments', entry, (one, other) => one.id === other.id)
  list.add({ id: 1, state: 'sent' })

  const full = vi.spyOn(platform, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  list.add({ id: 1, state: 'lost' })
  list.add({ id: 2, state: 'sent' })
  expect(list.read()).toEqual([
    { id: 1, state: 'lost' },
    { id: 2, state: 'sent' },
  ])
  list.remove({ id: 1, state: 'lost' })
  expect(list.read()).toEqual([{ id: 2, state: 'sent' }])

  full.mockRestore()
  list.add({ id: 2, state: 'lost' })
  expect(list.read()).toEqual([{ id: 2, state: 'lost' }])
  expect([...records.values()]).toEqual(['[{"id":2,"state":"lost"}]'])
})

test('entries and fields of a later version stay', () => {
  const later = [{ id: 1, state: 'sent', coin: 'ZDV' }, { key: 'a' }]
  const records = new Map([['_vantrix_wallet__payments', JSON.stringify(later)]])
  vi.stubGlobal('localStorage', memoryStorage(records))
  const entry = v.object({ id: v.number(), state: v.string() })
  const list = storedList('payments', entry, (one, other) => one.id === other.id)
  const added = { id: 2, state: 'sent' }
  list.add(added)
  expect(list.read()).toEqual([{ id: 1, state: 'sent' }, added])
  list.remove(added)
  expect([...records.values()]).toEqual([JSON.stringify(later)])
})
