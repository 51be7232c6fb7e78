import { ChainConfig } from '@chainlib/ChainConfig'
import { askWorker } from '@core/askWorker'
import { BaseStore } from '@core/BaseStore'
import { iDB, type SavedProperty, savedProperty } from '../storage/database'
import type { AddressRequest } from './addresses.worker'

type StoredAddresses = Readonly<Record<string, string>>

interface State {
  /** Public key by legacy address, of every key that the wallets of this chain have held. */
  readonly addresses: ReadonlyMap<string, string>
}

interface Chain {
  readonly id: string | undefined
  readonly saved: SavedProperty<StoredAddresses>
  readonly loaded: Promise<void>
}

/** Finds keys by their legacy addresses, which authorities and old balances may name. */
class Store extends BaseStore<State> {
  #chain: Chain | undefined

  constructor() {
    super({ addresses: new Map() })
  }

  /** Resolves when the addresses of these keys are known. */
  async addAll(pubkeys: readonly string[]): Promise<void> {
    const chain = this.#connected()
    await chain.loaded
    const known = new Set(this.getState().addresses.values())
    const fresh = pubkeys.filter(pubkey => !known.has(pubkey))
    if (fresh.length === 0) return
    const derived = await addressesOf(fresh)
    if (chain !== this.#chain) return
    const added = fresh.flatMap((pubkey, i) => (derived[i] ?? []).map(address => [address, pubkey] as const))
    const addresses = new Map([...this.getState().addresses, ...added])
    this.setState({ addresses })
    chain.saved.write(Object.fromEntries(addresses))
  }

  #connected(): Chain {
    const id = iDB.chain_id
    if (this.#chain && this.#chain.id === id) return this.#chain
    this.setState({ addresses: new Map() })
    const saved = savedProperty<StoredAddresses>('AddressIndex', {})
    const loaded = saved.read().then(stored => {
      if (chain === this.#chain) this.setState({ addresses: new Map(Object.entries(stored)) })
    })
    const chain = { id, saved, loaded }
    this.#chain = chain
    // The next call retries.
    loaded.catch(() => {
      if (chain === this.#chain) this.#chain = undefined
    })
    return chain
  }
}

export const AddressIndex = new Store()

/** Returns five addresses for each key, in the order of the keys. A worker derives them, because that is slow. */
export function addressesOf(pubkeys: readonly string[]): Promise<readonly (readonly string[])[]> {
  const worker = new Worker(new URL('./addresses.worker.ts', import.meta.url), { type: 'module' })
  return askWorker<AddressRequest, readonly (readonly string[])[]>(worker, {
    pubkeys,
    address_prefix: ChainConfig.address_prefix,
  })
}
