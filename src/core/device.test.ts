import { afterEach, expect, test, vi } from 'vitest'
import { isIOS, isTallIPhone } from './device'

afterEach(() => vi.unstubAllGlobals())

test.each([
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 12_0 like Mac OS X) AppleWebKit/605.1.15', 812, { iOS: true, tall: true }],
  ['Mozilla/5.0 (iPhone; U; CPU iPhone OS 4_3 like Mac OS X; en-us)', 568, { iOS: true, tall: false }],
  ['Mozilla/5.0 (Linux; Android 9; Pixel 3) AppleWebKit/537.36', 900, { iOS: false, tall: false }],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_14) AppleWebKit/605.1.15', 900, { iOS: false, tall: false }],
])('%s, %i px high', (userAgent, height, { iOS, tall }) => {
  vi.stubGlobal('navigator', { userAgent })
  vi.stubGlobal('screen', { height })
  expect(isIOS()).toBe(iOS)
  expect(isTallIPhone()).toBe(tall)
})
