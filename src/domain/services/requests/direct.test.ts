import { textsLoaded } from '@core/i18n/IntlStore'
import { storage } from '@core/storage'
import { memoryStorage } from '@testing/memoryStorage'
import { expect, test, vi } from 'vitest'
import { serviceLanguage } from './direct'

test('the services answer in the chosen language, and after a log-out in the one that the app still shows', () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  expect(serviceLanguage()).toBe('zh_CN')
  textsLoaded({ code: 'en', texts: new Map(), tables: 0 })
  storage.set('lang', 'en_US')
  expect(serviceLanguage()).toBe('en_US')
  storage.clear()
  expect(serviceLanguage()).toBe('en_US')
})
