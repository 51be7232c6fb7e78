import type { Reply, ServicePeer, ServiceRequest } from '../peers.ts'
import { appVersion } from './appVersion.ts'
import { defaultLanguage } from './defaultLanguage.ts'

type Endpoint = (request: ServiceRequest) => Reply

const endpoints: Readonly<Record<string, Endpoint>> = {
  'GET /api/language/default': ({ headers }) => agree(defaultLanguage(headers['accept-language'])),
  'GET /api/appVersion/currentVersion': ({ query: { deviceOS } }) => {
    const version = appVersion(deviceOS)
    return version ? agree(version) : refuse('deviceOS is 01 or 02.')
  },
}

/** The maker's services. */
export class Services implements ServicePeer {
  readonly refuse = refuse

  answer(request: ServiceRequest): Reply | undefined {
    return endpoints[`${request.method} ${request.path}`]?.(request)
  }
}

/** The services speak of success and failure in `code`; the status is 200 for both. */
function agree(data: unknown): Reply {
  return { status: 200, body: { code: '1', msg: '', data } }
}

function refuse(text: string): Reply {
  return { status: 200, body: { code: '0', msg: text, data: null } }
}
