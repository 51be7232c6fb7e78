import type { Answer } from '@chainlib/chain/objects'
import { BaseStore } from '@core/BaseStore'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { iDB, type WalletId } from './storage/database'
import { WalletTcomb, withDates } from './storage/records'
import { readProperty } from './storage/rootDatabase'
import { setBackupRecommended, type WalletTransaction, withClosedWallet, writeWallet } from './storage/walletDatabase'

interface State {
  /** The record of the open wallet; null if there is none, undefined until that is known. */
  readonly wallet: Answer<WalletTcomb>
  /** Why the wallet could not be opened, as a text for the user. */
  readonly error: string | undefined
}

class Store extends BaseStore<State> {
  constructor() {
    super({ wallet: undefined, error: undefined })
  }

  readonly set = (wallet: Answer<WalletTcomb>): void => this.setState({ wallet, error: undefined })

  readonly fail = (error: string): void => this.setState({ error })
}
export const WalletDb = new Store()

/** A start opens two databases, each with a timeout of its own. */
const MAX_WAIT_MS = 10_000
let opening: Promise<void> | undefined

/**
 * Settles when the store knows the wallet, that there is none, or why it cannot be opened. Waits only once, and not longer than a
 * start takes: some databases open, but never answer.
 */
export async function walletKnown(): Promise<void> {
  const isKnown = ({ wallet, error }: State) => wallet !== undefined || error !== undefined
  if (isKnown(WalletDb.getState())) return
  opening ??= new Promise(resolve => {
    setTimeout(resolve, MAX_WAIT_MS)
    WalletDb.listen(state => isKnown(state) && resolve())
  })
  await opening
}

/** The open wallet's name in the list. The record of a restored one has the name that it had when it was backed up. */
export function openWalletName(): string | undefined {
  const { wallet } = WalletDb.getState()
  return wallet ? (iDB.wallet_name ?? wallet.public_name) : undefined
}

/** Reads, changes and stores the record in one transaction, so that overlapping changes do not overwrite each other. */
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

/** Records that a backup file of this wallet has been saved. By then another wallet may be open. */
export async function setBackupDate({ chainId, wallet }: WalletId): Promise<void> {
  const setDate = async (tx: WalletTransaction) => {
    await setBackupRecommended(tx, false)
    return patchWallet(tx, () => ({ backup_date: new Date() }))
  }
  if (iDB.chain_id === chainId && iDB.wallet_name === wallet) {
    await iDB.during(change => change(setDate).then(WalletDb.set))
    return
  }
  const listed = await readProperty<readonly string[]>(chainId, 'wallet_names', [])
  // Opening the database of a deleted wallet would create it again.
  if (listed.includes(wallet)) await withClosedWallet(chainId, wallet, db => writeWallet(db, setDate))
}
