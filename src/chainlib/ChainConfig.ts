interface Network {
  readonly core_asset: string
  readonly address_prefix: string
  readonly chain_id: string
}

/** The known networks. Chain ids are looked up in this order. */
const networks = {
  Main: {
    core_asset: 'BTS',
    address_prefix: 'BTS',
    chain_id: '4018d7844c78f6a6c41c6a552b898022310fc5dec06da467ee7905a8dad512c8',
  },
  Muse: {
    core_asset: 'MUSE',
    address_prefix: 'MUSE',
    chain_id: '45ad2d3f9ef92a49b55c2227eb06123f613bb35dd08bd876f2aea21925a67a67',
  },
  Test: {
    core_asset: 'TEST',
    address_prefix: 'TEST',
    chain_id: '39f5e2ede1f8bc1a3a54a7914414e3779e33193f1f5693510e73cb7a87617447',
  },
  Obelisk: {
    core_asset: 'GOV',
    address_prefix: 'FEW',
    chain_id: '1cfde7c388b9e8ac06462d68aadbd966b58f88797637d9af805b4560b0e9661e',
  },
} as const satisfies Readonly<Record<string, Network>>

interface ChainSettings {
  core_asset: string
  /** Prefix of public keys and addresses in text form. */
  address_prefix: string
  /**
   * Lifetime of a transaction, in seconds from its base time. It must end before the two minutes after which an account can pay again
   * (`OVERDUE_MS` of `SentStore`): else both payments could be carried out. Unit tests of payments expect it to end within 20 s.
   */
  expire_in_secs: number
  expire_in_secs_proposal: number
  review_in_secs_committee: number
  readonly networks: typeof networks
  network_name: string | undefined
  setChainId(chain_id: string): { network_name: string; network: Network } | undefined
  reset(): void
  setPrefix(prefix?: string): void
}

/** Settings of the chain that the app is connected to. One record for the whole process. */
export const ChainConfig: ChainSettings = {
  core_asset: 'CORE',
  address_prefix: 'GPH',
  expire_in_secs: 15,
  expire_in_secs_proposal: 24 * 60 * 60,
  review_in_secs_committee: 24 * 60 * 60,
  networks,
  network_name: undefined,

  /** Returns the network with this chain id and uses its prefix. An unknown chain id changes nothing. */
  setChainId(chain_id) {
    const found = Object.entries(networks).find(([, network]) => network.chain_id === chain_id)
    if (!found) {
      if (!ChainConfig.network_name) console.warn('Unknown chain id (this may be a testnet)', chain_id)
      return undefined
    }
    const [network_name, network] = found
    ChainConfig.network_name = network_name
    ChainConfig.address_prefix = network.address_prefix
    return { network_name, network }
  },

  reset() {
    ChainConfig.core_asset = 'CORE'
    ChainConfig.address_prefix = 'GPH'
    ChainConfig.expire_in_secs = 15
    ChainConfig.expire_in_secs_proposal = 24 * 60 * 60
    console.info('Chain config reset')
  },

  setPrefix(prefix = 'GPH') {
    ChainConfig.address_prefix = prefix
  },
}
