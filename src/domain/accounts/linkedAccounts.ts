import { storedList } from '@core/storedList'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { iDB } from '@domain/wallet/storage/database'
import type { LinkedAccount } from '@domain/wallet/storage/walletDatabase'
import { WalletDb } from '@domain/wallet/WalletDb'
import * as v from 'valibot'

// The accounts that the user has had with the open wallet: logged in to, created, or named as theirs. Its database and its backups
// store them, and `linkedAccounts` of `AccountStore` repeats their names. Only these open without a question and count as the
// user's, so no code may store an account that a node has named.

/** Wallets whose databases have not stored the latest log-out yet: phones can close them, and the app can end before. */
export const pendingLogOuts = storedList('pendingLogOuts', v.string(), (one, other) => one === other)

/** Stands for the wallet that opens next, after a log-out while none was open. */
const NEXT = 'next'
const openWalletId = () => (iDB.chain_id === undefined ? NEXT : `${iDB.chain_id} ${iDB.wallet_name}`)
const findPending = () => pendingLogOuts.read().filter(wallet => wallet === openWalletId() || wallet === NEXT)

/** Changes the accounts of the open wallet, after a pending log-out. */
async function changeLinked(change: (linked: readonly LinkedAccount[]) => readonly LinkedAccount[]): Promise<void> {
  const pending = findPending()
  await iDB.change_store('linked_accounts', linked => {
    // An earlier change may have stored the log-out since, and then a login.
    const isPending = pendingLogOuts.read().some(wallet => pending.includes(wallet))
    return change(isPending ? linked.map(account => ({ ...account, usedAt: 0 })) : linked)
  })
  pending.forEach(pendingLogOuts.remove)
}

/** Stores an account with the open wallet. To be called after it has become the current one, if it does. */
export function rememberLinked(name: string): void {
  const isUsed = name === AccountStore.getState().currentAccount
  const record = { name, chainId: iDB.chain_id ?? '', ...(isUsed && { usedAt: Date.now() }) }
  changeLinked(linked => [...linked, record])
    .then(updateLinked)
    .catch(error => console.warn(`The wallet will ask about ${name} again`, error))
}

export function forgetLinked(name: string): void {
  changeLinked(linked => linked.filter(other => other.name !== name))
    .then(updateLinked)
    .catch(error => console.warn(`${name} is still linked`, error))
}

/** Forgets the account after a log-out. The others stay the user's, but none of them opens in its place without a question. */
export function forgetLoggedOut(name: string): void {
  pendingLogOuts.add(openWalletId())
  forgetLinked(name)
}

/** Brings `linkedAccounts` up to date with the open wallet. */
export async function updateLinked(): Promise<void> {
  const linked = await readLinked()
  AccountActions.setLinkedAccounts(new Set(linked.map(({ name }) => name)))
}

/** Returns those of this chain. An account of the same name on another chain can have another owner. */
export async function readLinked(): Promise<readonly LinkedAccount[]> {
  if (iDB.chain_id === undefined) return []
  if (findPending().length > 0) await changeLinked(linked => linked)
  const records = await iDB.load_data('linked_accounts')
  const { wallet } = WalletDb.getState()
  return records.filter(({ chainId }) => (chainId || wallet?.chain_id || iDB.chain_id) === iDB.chain_id)
}

/** After a log-out in an earlier version, the times of the other accounts do not say which one was used last. */
export async function readUndated(): Promise<readonly LinkedAccount[]> {
  const linked = await readLinked()
  return linked.map(record => (record.usedAt ? { name: record.name, chainId: record.chainId } : record))
}

/** Returns the account that the user has used last. Undefined after a log-out, and if there are only old records. */
export function lastUsed(linked: readonly LinkedAccount[]): string | undefined {
  const [last] = [...linked].sort((one, other) => (other.usedAt ?? 0) - (one.usedAt ?? 0))
  return last?.usedAt ? last.name : undefined
}
