import { STORAGE_KEY } from '@core/storage'
import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'
import { DravoDexMethod } from './DravoDexMethod'

const records = new Map<string, string>()
const stored = () =>
  Object.fromEntries([...records].map(([key, value]) => [key.slice(STORAGE_KEY.length), JSON.parse(value)]))
const partner = vi.fn<(url: string, init: { body: string }) => Promise<Response>>()
const answer = (reply: object) => partner.mockResolvedValueOnce(Response.json(reply))
const sent = () => JSON.parse(partner.mock.lastCall?.[1].body ?? '')

beforeEach(() => {
  records.clear()
  vi.stubGlobal('fetch', partner)
  vi.stubGlobal('localStorage', memoryStorage(records))
})

test('only lists with a new version are taken', async () => {
  const config = { marketDataVersion: 3, btsAssetVersion: 2, appPlusVersion: 1 }
  answer({ code: 1, data: { config, market: ['a'], assets: ['b'] } })
  expect(await DravoDexMethod.configInit()).toEqual(['a'])
  expect(sent().body).toEqual({ marketDataVersion: 1, btsAssetVersion: 1, appPlusVersion: 1 })
  expect(sent().header.timestamp % 1000).toBe(0)

  answer({ code: '1', data: { config: { ...config, btsAssetVersion: 5 }, market: ['new'], assets: ['c'] } })
  expect(await DravoDexMethod.configInit()).toEqual(['a'])
  expect(sent().body).toEqual(config)
  const after = { ...config, btsAssetVersion: 5, vnx_market: ['a'], vnx_assets: ['c'] }
  expect(stored()).toEqual(after)

  answer({ code: '0', data: { config: { marketDataVersion: 9 }, market: [] } })
  expect(await DravoDexMethod.configInit()).toEqual(['a'])
  expect(stored()).toEqual(after)
})

test('banners are kept when the partner gives them', async () => {
  answer({ code: '1', data: [{ indexImg: 'x.png' }] })
  await DravoDexMethod.bannerResource()
  answer({ code: '0', data: [] })
  await DravoDexMethod.bannerResource()
  expect(stored()).toEqual({ vnx_banner: [{ indexImg: 'x.png' }] })
})
