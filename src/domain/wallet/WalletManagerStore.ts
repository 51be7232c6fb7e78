import { BaseStore } from '@core/BaseStore'
import { readProperty } from './storage/rootDatabase'

interface State {
  /** The wallets of this chain, in the order in which they were added. */
  readonly wallet_names: readonly string[]
  readonly current_wallet: string | undefined
}

class Store extends BaseStore<State> {
  constructor() {
    super({ wallet_names: [], current_wallet: undefined })
  }

  async read(chainId: string): Promise<void> {
    const [current_wallet, wallet_names] = await Promise.all([
      readProperty<string | undefined>(chainId, 'current_wallet', undefined),
      readProperty<readonly string[]>(chainId, 'wallet_names', []),
    ])
    this.setState({ current_wallet, wallet_names })
  }

  readonly set = (state: State): void => this.setState(state)
}
export const WalletManagerStore = new Store()
