import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer } from '@chainlib/chain/objects'
import type { PrivateKey } from '@chainlib/ecc'
import { BaseStore } from '@core/BaseStore'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { matchKeys } from './keys/accountKeys'
import { keyring } from './keys/keyring'
import { iDB } from './storage/database'
import { WalletTcomb, withDates } from './storage/records'
import { recommendBackup, type WalletTransaction } from './storage/walletDatabase'

interface State {
  /** The record of the open wallet; null if there is none, undefined until that is known. */
  readonly wallet: Answer<WalletTcomb>
  /** Why that cannot be known, as a text for the user. */
  readonly error: string | undefined
}

class Store extends BaseStore<State> {
  constructor() {
    super({ wallet: undefined, error: undefined })
  }

  readonly hold = (wallet: Answer<WalletTcomb>): void => this.setState({ wallet, error: undefined })

  readonly fail = (error: string): void => this.setState({ error })
}
export const WalletDb = new Store()

/**
 * Opens what the password fits: with an account its keys, else the wallet. One private key of the account, as WIF text, will do.
 * An account that is not in the cache gives false. The check of an account first forgets the keys of an earlier login.
 */
export function validatePassword(password: string, account?: string): boolean {
  if (account === undefined) {
    const { wallet } = WalletDb.getState()
    return Boolean(wallet && keyring.openWallet(wallet, password))
  }
  const found = ChainStore.getAccount(account)
  const keys: ReadonlyMap<string, PrivateKey> = found ? matchKeys(found, password) : new Map()
  keyring.openLogin(found?.name ?? account, keys)
  return keys.size > 0
}

/** Reads, changes and puts the record in one transaction, so that overlapping changes keep each other's work. */
export async function patchWallet(
  tx: WalletTransaction,
  change: (wallet: WalletTcomb) => Partial<WalletTcomb>,
): Promise<WalletTcomb> {
  const store = tx.objectStore('wallet')
  const [stored] = await store.getAll(null, 1)
  if (!stored) throw new UserError(text('wallet.missing'))
  const wallet = withDates(stored)
  const changed = { ...wallet, ...change(wallet), last_modified: new Date() }
  WalletTcomb(changed)
  await store.put(changed)
  return changed
}

export async function updateWallet(patch: Partial<WalletTcomb>): Promise<void> {
  await iDB.during(change => change(tx => patchWallet(tx, () => patch)).then(WalletDb.hold))
}

/** For a backup file that has been saved. */
export async function setBackupDate(): Promise<void> {
  await iDB.during(async change => {
    const wallet = await change(async tx => {
      await recommendBackup(tx, false)
      return patchWallet(tx, () => ({ backup_date: new Date() }))
    })
    WalletDb.hold(wallet)
  })
}
