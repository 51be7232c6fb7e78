import { DravoGatewayAPIs } from '@core/config'
import { requestJson, serviceUrl } from '@core/http'
import { checked, recordOf, type Schema, textual } from '@core/schema'
import { storage } from '@core/storage'
import * as v from 'valibot'

/** Header of every request, the same for all phones and users. */
const header = {
  appVersion: '2.0',
  apiVersion: '1',
  os: 'android',
  language: 'zh',
  timestamp: 0,
  device: 'test',
  token: '',
  brand: 'xiaomi:4',
  btcAddress: '',
  btsAccount: '',
}

/** Versions that the app stores. With a new version comes its list; the third version has no list. */
const versions = [
  { name: 'marketDataVersion', list: 'vnx_market', field: 'market' },
  { name: 'btsAssetVersion', list: 'vnx_assets', field: 'assets' },
  { name: 'appPlusVersion' },
] as const

const versionNumber = v.union([v.number(), v.string()])
const anyList = v.array(v.unknown())
const configuration = v.object({
  config: recordOf(versionNumber),
  market: v.optional(anyList),
  assets: v.optional(anyList),
})

const partnerReply = v.object({ code: textual, data: v.optional(v.unknown()) })

/** Returns the data of a success; undefined when the partner refuses. */
async function ask<Data>(path: string, body: object, data: Schema<Data>): Promise<Data | undefined> {
  const timestamp = Math.floor(Date.now() / 1000) * 1000
  const reply = await requestJson(serviceUrl(DravoGatewayAPIs.BASE, path), {
    method: 'POST',
    body: JSON.stringify({ header: { ...header, timestamp }, body }),
  })
  const result = checked(partnerReply, reply, path)
  return result.code === '1' ? checked(data, result.data, path) : undefined
}

/** Updates the stored lists of the partner's exchange. Without a readable reply nothing changes, and both throw. */
export const DravoDexMethod = {
  /** Returns the market list after the reply. */
  async configInit(): Promise<readonly unknown[]> {
    const known = versions.map(({ name }) => [name, storage.get(name, versionNumber, 1)])
    const news = await ask('/config/init', Object.fromEntries(known), configuration)
    for (const version of news ? versions : []) {
      const current = news?.config[version.name]
      if (current === undefined || current === storage.get(version.name, versionNumber, undefined)) continue
      if ('list' in version) {
        const list = news?.[version.field]
        // With the new version alone, the next request would not get the list.
        if (!list) continue
        storage.set(version.list, list)
      }
      storage.set(version.name, current)
    }
    return storage.get('vnx_market', anyList, [])
  },

  async bannerResource(): Promise<void> {
    const banners = await ask('/article/banner', {}, anyList)
    if (banners) storage.set('vnx_banner', banners)
  },
}
