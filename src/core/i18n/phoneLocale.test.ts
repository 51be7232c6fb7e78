import { afterEach, expect, test, vi } from 'vitest'
import { phoneLocale } from './phoneLocale'

afterEach(() => vi.unstubAllGlobals())

test.each([
  [['zh'], 'zh'],
  [['zh-Hans-HK'], 'zh'],
  [['zh-HK'], 'hant'],
  [['zh-Hant-CN'], 'hant'],
  [['ja'], 'jp'],
  [['vi-VN'], 'vn'],
  // What older Androids call Indonesian.
  [['in-ID'], 'id'],
  [['pt-BR', 'en-US'], 'en'],
  [['pt-BR'], undefined],
])('a phone that speaks %j starts in %j', (languages, code) => {
  vi.stubGlobal('navigator', { languages })
  expect(phoneLocale()).toBe(code)
})
