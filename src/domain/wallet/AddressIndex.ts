import { BaseStore } from '@core/BaseStore'

interface State {
  /** Public key by legacy address, of every key that the wallets of this chain have held. */
  readonly addresses: ReadonlyMap<string, string>
}

export const AddressIndex = new (class extends BaseStore<State> {})({ addresses: new Map() })
