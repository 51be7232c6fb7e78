import { BaseStore } from '@core/BaseStore'
import type { WalletTcomb } from './records'

/** The record of the open wallet; none where the open database holds no wallet. */
export const WalletDb = new (class extends BaseStore<{ readonly wallet: WalletTcomb | undefined }> {})({
  wallet: undefined,
})

/**
 * Opens what the password, or one private key as WIF text, fits: with an account its keys, else the wallet.
 * An account that is not in the cache gives false. The check of an account first forgets the keys of an earlier login.
 */
export function validatePassword(_password: string, _account?: string): boolean {
  throw new Error('validatePassword')
}

export function updateWallet(_patch: Partial<WalletTcomb>): Promise<void> {
  throw new Error('updateWallet')
}

/** For a backup file that has been saved. */
export function setBackupDate(): Promise<void> {
  throw new Error('setBackupDate')
}
