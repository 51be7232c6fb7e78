import type { Chain } from '../chain/Chain.ts'
import { DepositAddresses } from '../desk/DepositAddresses.ts'
import type { Reply, ServicePeer, ServiceRequest, Surroundings } from '../peers.ts'
import { configuration, type Versions } from './configuration.ts'
import { type ExchangeState, exchange } from './exchange.ts'

/** The partner's exchange gateway. */
export class Partner implements ServicePeer {
  versions: Versions = { marketDataVersion: 3, btsAssetVersion: 2, appPlusVersion: 1 }
  readonly exchange: ExchangeState

  constructor({ clock, chain }: Pick<Surroundings, 'clock'> & { readonly chain: Chain }) {
    this.exchange = { clock, chain, depositAddresses: new DepositAddresses(), deposits: [], payouts: [] }
  }

  answer(request: ServiceRequest): Reply | undefined {
    try {
      return configuration(request, this.versions) ?? exchange(request, this.exchange)
    } catch (error) {
      return this.refuse(error instanceof Error ? error.message : String(error))
    }
  }

  refuse(text: string): Reply {
    return { status: 200, body: { code: '0', msg: text, data: null } }
  }
}
