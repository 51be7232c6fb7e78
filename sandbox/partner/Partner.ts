import { Fields } from '../Fields.ts'
import type { Reply, ServicePeer, ServiceRequest } from '../peers.ts'
import { assets, banners, markets } from './lists.ts'

/** What every app sends in front of its wishes. */
const header = {
  appVersion: '2.0',
  apiVersion: '1',
  os: 'android',
  language: 'zh',
  device: 'test',
  token: '',
  brand: 'xiaomi:4',
  btcAddress: '',
  btsAccount: '',
}

export interface Versions {
  readonly marketDataVersion: number
  readonly btsAssetVersion: number
  readonly appPlusVersion: number
}

type Endpoint = (body: Fields, partner: Partner) => unknown

const endpoints: Readonly<Record<string, Endpoint>> = {
  'POST /v2/config/init'(body, { versions }) {
    for (const name of Object.keys(versions)) if (!body.has(name)) throw new Error(`${name} is missing`)
    return { config: versions, market: markets, assets }
  },
  'POST /v2/article/banner': () => banners,
}

/** The partner's exchange gateway. */
export class Partner implements ServicePeer {
  versions: Versions = { marketDataVersion: 3, btsAssetVersion: 2, appPlusVersion: 1 }

  answer({ method, path, body }: ServiceRequest): Reply | undefined {
    const endpoint = endpoints[`${method} ${path}`]
    if (!endpoint) return undefined
    try {
      const request = Fields.fromJson(body)
      checkHeader(request.record('header'))
      return { status: 200, body: { code: '1', msg: '', data: endpoint(request.record('body'), this) } }
    } catch (error) {
      return this.refuse(error instanceof Error ? error.message : String(error))
    }
  }

  refuse(text: string): Reply {
    return { status: 200, body: { code: '0', msg: text, data: null } }
  }
}

function checkHeader(sent: Fields): void {
  for (const [name, value] of Object.entries(header))
    if (sent.value(name) !== value) throw new Error(`header.${name} must be "${value}"`)
  if (sent.number('timestamp') % 1_000 !== 0) throw new Error('header.timestamp must be whole seconds')
}
