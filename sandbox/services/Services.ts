import type { Chain } from '../chain/Chain.ts'
import type { Reply, ServicePeer, ServiceRequest, Surroundings } from '../peers.ts'
import { accountEndpoints } from './accountEndpoints.ts'
import { Codes } from './Codes.ts'
import { codeEndpoints } from './codeEndpoints.ts'
import type { Endpoints, Office } from './endpoint.ts'
import { listEndpoints } from './listEndpoints.ts'
import { members } from './members.ts'
import { Pictures } from './Pictures.ts'
import { Refusal } from './Refusal.ts'
import { Sessions } from './Sessions.ts'
import { isForm, verify } from './verify.ts'

const endpoints: Endpoints = { ...listEndpoints, ...accountEndpoints, ...codeEndpoints }

/** The maker's services. */
export class Services implements ServicePeer {
  readonly office: Office

  constructor(world: Pick<Surroundings, 'clock' | 'random'> & { readonly chain: Chain }) {
    this.office = {
      clock: world.clock,
      chain: world.chain,
      members: new Map(Object.entries(members)),
      sessions: new Sessions(world),
      codes: new Codes(world),
      pictures: new Pictures(world.random),
    }
  }

  answer(request: ServiceRequest): Reply | undefined {
    const endpoint = endpoints[`${isForm(request) ? 'FORM' : request.method} ${request.path}`]
    if (!endpoint) return undefined
    try {
      return reply('1', '', endpoint.answer(verify(request, endpoint, this.office), this.office))
    } catch (error) {
      if (error instanceof Refusal) return reply(error.code, error.message, error.data)
      return this.refuse(error instanceof Error ? error.message : String(error))
    }
  }

  refuse(text: string): Reply {
    return reply('0', text, null)
  }
}

/** The services speak of success and failure in `code`; the status is 200 for both. */
function reply(code: string, msg: string, data: unknown): Reply {
  return { status: 200, body: { code, msg, data } }
}
