import { BaseStore } from '@core/BaseStore'
import type { WalletContent } from './database'

interface State {
  /** In the order in which they were added. */
  readonly wallet_names: readonly string[]
  readonly current_wallet: string | undefined
}

export const WalletManagerStore = new (class extends BaseStore<State> {})({
  wallet_names: [],
  current_wallet: undefined,
})

/** Locks, also when the wallet is open already. */
export function switchWallet(_name: string): Promise<void> {
  throw new Error('switchWallet')
}

/** Makes a wallet, switches to it and leaves it open. Without a brain key it gets a new one. */
export function createWallet(_name: string, _password: string, _brainKey?: string): Promise<void> {
  throw new Error('createWallet')
}

/** Stores the content of a backup as a new wallet and switches to it, locked. */
export function restoreWallet(_name: string, _content: WalletContent): Promise<void> {
  throw new Error('restoreWallet')
}

/** Of the current wallet: opens the first one that is left. */
export function deleteWallet(_name: string): Promise<void> {
  throw new Error('deleteWallet')
}
