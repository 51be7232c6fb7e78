import { requireNode } from '@chainlib/chain/ChainNode'
import type { AssetAmount, BalanceObject } from '@chainlib/chain/objects'
import { BaseStore } from '@core/BaseStore'
import { addressesOf } from './keys/AddressIndex'
import { savedProperty } from './storage/database'

export interface ClaimableBalance extends BalanceObject {
  /** The vested part of the balance. */
  readonly vested_balance?: AssetAmount
}

interface State {
  readonly pubkeys: readonly string[]
  /** Undefined until they have been looked up. */
  readonly balances: readonly ClaimableBalance[] | undefined
}

/** Balances that belong to the address of a key, from before the chain had accounts. */
class Store extends BaseStore<State> {
  constructor() {
    super({ pubkeys: [], balances: undefined })
  }

  /** Looks up what these keys can claim. The result of an earlier call is dropped. After a failure, the next call retries. */
  async setPubkeys(pubkeys: readonly string[]): Promise<void> {
    if (pubkeys.join() === this.getState().pubkeys.join()) return
    this.setState({ pubkeys, balances: undefined })
    if (pubkeys.length === 0) return
    const isCurrent = () => this.getState().pubkeys === pubkeys
    try {
      const balances = await findBalances(pubkeys)
      if (isCurrent()) this.setState({ balances })
    } catch (error) {
      if (isCurrent()) this.setState({ pubkeys: [] })
      throw error
    }
  }
}
export const BalanceClaimActiveStore = new Store()

async function findBalances(pubkeys: readonly string[]): Promise<readonly ClaimableBalance[]> {
  // Addresses without a balance are not looked up again: the chain makes no new balances of this kind.
  const saved = savedProperty<readonly string[]>('no_balance_address', [])
  const empty = new Set(await saved.read())
  const addresses = (await addressesOf(pubkeys)).flat().filter(address => !empty.has(address))
  if (addresses.length === 0) return []

  const node = requireNode().db_api()
  const found = await node.exec('get_balance_objects', [addresses])
  const owners = new Set(found.map(({ owner }) => owner))
  const nothing = addresses.filter(address => !owners.has(address))
  if (nothing.length > 0) saved.write([...empty, ...nothing])

  const vested = await node.exec('get_vested_balances', [found.map(({ id }) => id)])
  return found.map((balance, i) => {
    const vested_balance = balance.vesting_policy && vested[i]
    return vested_balance ? { ...balance, vested_balance } : balance
  })
}
