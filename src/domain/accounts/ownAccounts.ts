import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { iDB } from '@domain/wallet/storage/database'
import type { LinkedAccount } from '@domain/wallet/storage/walletDatabase'
import { WalletDb } from '@domain/wallet/WalletDb'

// The accounts that the user has had with the open wallet: logged in to, created, or named as theirs. Its database and its backups
// store them, and `linkedAccounts` of `AccountStore` repeats their names. Only these open without a question and count as the
// user's, so no code may store an account that a node has named.

/** Stores an account with the open wallet. To be called after it has become the current one, if it does. */
export function rememberOwn(name: string): void {
  const isUsed = name === AccountStore.getState().currentAccount
  const record = { name, chainId: iDB.chain_id ?? '', ...(isUsed && { usedAt: Date.now() }) }
  iDB
    .add_to_store('linked_accounts', record)
    .then(linkOwn)
    .catch(error => console.warn(`The wallet will ask about ${name} again`, error))
}

export function forgetOwn(name: string): void {
  iDB
    .remove_from_store('linked_accounts', name)
    .then(linkOwn)
    .catch(error => console.warn(`${name} is still linked`, error))
}

/** Forgets the account after a log-out. The others stay the user's, but none of them opens in its place without a question. */
export function leaveOwn(name: string): void {
  iDB
    .change_store('linked_accounts', own =>
      own.flatMap(other => (other.name === name ? [] : [{ ...other, usedAt: 0 }])),
    )
    .then(linkOwn)
    .catch(error => console.warn('An account may open without a question', error))
}

/** Brings `linkedAccounts` up to date with the open wallet. */
export async function linkOwn(): Promise<void> {
  const own = await readOwn()
  AccountActions.setLinkedAccounts(new Set(own.map(({ name }) => name)))
}

/** Returns those of this chain. An account of the same name on another chain can have another owner. */
export async function readOwn(): Promise<readonly LinkedAccount[]> {
  if (iDB.chain_id === undefined) return []
  const records = await iDB.load_data('linked_accounts')
  const { wallet } = WalletDb.getState()
  return records.filter(({ chainId }) => (chainId || wallet?.chain_id || iDB.chain_id) === iDB.chain_id)
}

/** Returns the account that the user has used last. Undefined after a log-out, and if there are only old records. */
export function lastUsed(own: readonly LinkedAccount[]): string | undefined {
  const [last] = [...own].sort((one, other) => (other.usedAt ?? 0) - (one.usedAt ?? 0))
  return last?.usedAt ? last.name : undefined
}
