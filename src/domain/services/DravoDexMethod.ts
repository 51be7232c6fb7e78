import { DravoGatewayAPIs } from '@core/config'
import { fieldsOf } from '@core/fieldsOf'
import { requestJson, serviceUrl } from '@core/http'
import { storage } from '@core/storage'

/** The same on every phone and for everybody. */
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

/** Each list is taken anew when its version changes. The third version has none. */
const versions = [
  { name: 'marketDataVersion', list: 'vnx_market', field: 'market' },
  { name: 'btsAssetVersion', list: 'vnx_assets', field: 'assets' },
  { name: 'appPlusVersion' },
] as const

/** The data of a success; undefined when the partner refuses. */
async function ask(path: string, body: object): Promise<unknown> {
  const timestamp = Math.floor(Date.now() / 1000) * 1000
  const reply = await requestJson(serviceUrl(DravoGatewayAPIs.BASE, path), {
    method: 'POST',
    body: JSON.stringify({ header: { ...header, timestamp }, body }),
  })
  const { code, data } = fieldsOf(reply)
  return code === '1' || code === 1 ? data : undefined
}

/** What the partner's exchange offers. Screens read it from storage. Without a reply nothing changes, and both fail. */
export const DravoDexMethod = {
  /** Answers the market list after the reply. */
  async configInit(): Promise<readonly unknown[]> {
    const known = versions.map(({ name }) => [name, storage.get<unknown>(name, 1)])
    const data = fieldsOf(await ask('/config/init', Object.fromEntries(known)))
    const config = fieldsOf(data['config'])
    for (const version of versions) {
      const current = config[version.name]
      if (current === undefined || current === storage.get<unknown>(version.name, undefined)) continue
      // In this order: a version without its list would keep that list away.
      if ('list' in version) storage.set(version.list, data[version.field])
      storage.set(version.name, current)
    }
    return storage.get('vnx_market', [])
  },

  async bannerResource(): Promise<void> {
    const banners = await ask('/article/banner', {})
    if (banners !== undefined) storage.set('vnx_banner', banners)
  },
}
