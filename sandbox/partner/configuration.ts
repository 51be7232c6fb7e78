import { Fields } from '../Fields.ts'
import type { Reply, ServiceRequest } from '../peers.ts'
import { assets, banners, markets } from './lists.ts'

/** The app sends this with every request. */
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

type Endpoint = (body: Fields, versions: Versions) => unknown

const endpoints: Readonly<Record<string, Endpoint>> = {
  'POST /v2/config/init'(body, versions) {
    for (const name of Object.keys(versions)) if (!body.has(name)) throw new Error(`${name} is missing`)
    return { config: versions, market: markets, assets }
  },
  'POST /v2/article/banner': () => banners,
}

/** Answers the configuration calls, whose body holds a header record. */
export function configuration({ method, path, body }: ServiceRequest, versions: Versions): Reply | undefined {
  const endpoint = endpoints[`${method} ${path}`]
  if (!endpoint) return undefined
  const request = Fields.fromJson(body)
  checkHeader(request.record('header'))
  return { status: 200, body: { code: '1', msg: '', data: endpoint(request.record('body'), versions) } }
}

function checkHeader(sent: Fields): void {
  for (const [name, value] of Object.entries(header))
    if (sent.value(name) !== value) throw new Error(`header.${name} must be "${value}"`)
  if (sent.number('timestamp') % 1_000 !== 0) throw new Error('header.timestamp must be whole seconds')
}
