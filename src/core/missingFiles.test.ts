import { afterEach, expect, test, vi } from 'vitest'
import { fileMissing, ReleaseStore } from './missingFiles'

afterEach(() => vi.unstubAllGlobals())

test('a missing file that is reported twice asks the server once, and the next one asks again', async () => {
  const fetch = vi.fn().mockRejectedValue(new TypeError('Failed to fetch'))
  vi.stubGlobal('fetch', fetch)
  vi.stubGlobal('location', { href: 'https://wallet.example/' })
  for (const requests of [1, 2]) {
    const reported = ReleaseStore.ask()
    await expect(fileMissing(new TypeError('lost'))).rejects.toThrow('加载失败，请检查网络后重试。')
    expect(await reported).toBe(false)
    expect(fetch).toHaveBeenCalledTimes(requests)
  }
  await ReleaseStore.lack('dialogs', true)
  expect(ReleaseStore.getState().reason).toBeUndefined()
})
