import { ANSWER_MS } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { reuse } from '@chainlib/chain/cache/reuse'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { onWalletOpened } from '@domain/wallet/openWallet'
import { iDB } from '@domain/wallet/storage/database'
import { AccountRefsStore } from './AccountRefsStore'
import { type AuthorityLevel, accountAuthority, type Reach } from './accountAuthority'

const reachOf = (hasKey: Reach['hasKey']): Reach => ({
  hasKey,
  hasAddress(address) {
    const publicKey = AddressIndex.getState().addresses.get(address)
    return publicKey !== undefined && hasKey(publicKey)
  },
  getAccount: id => ChainStore.getAccount(id),
})
const reach = reachOf(PrivateKeyStore.hasKey)
const reachOfWallet = reachOf(publicKey => PrivateKeyStore.getState().keys.has(publicKey))

function getMyAuthorityForAccount(account: Answer<ChainAccount>): AuthorityLevel | undefined {
  return accountAuthority(account, reach)
}

/** Whether the user has keys of the account; undefined while that is not known yet. */
export function isMyAccount(account: Answer<ChainAccount>): boolean | undefined {
  const level = getMyAuthorityForAccount(account)
  return level && level !== 'none'
}

let mine: readonly string[] = []

/**
 * Returns the linked accounts and the current one, sorted: the same list while nothing in it changes.
 * Accounts that are still loading are missing, except the current one.
 */
export function getMyAccounts(): readonly string[] {
  const { currentAccount, linkedAccounts } = AccountStore.getState()
  const known = [...linkedAccounts].filter(name => getMyAuthorityForAccount(ChainStore.getAccount(name)))
  mine = reuse(mine, [...new Set(currentAccount ? [...known, currentAccount] : known)].sort())
  return mine
}

let usable: readonly string[] = []

/** Returns those of `getMyAccounts` that the user has keys of. The current account counts as such, also while it is locked. */
export function getUsableAccounts(): readonly string[] {
  const { currentAccount } = AccountStore.getState()
  const isUsable = (name: string) => name === currentAccount || isMyAccount(ChainStore.getAccount(name))
  usable = reuse(usable, getMyAccounts().filter(isUsable))
  return usable
}

let ofWallet: readonly string[] = []

/**
 * Returns the accounts that the stored keys of the open wallet can sign for now, sorted; the keys of a login do not count.
 * Accounts that need other keys too are left out, unless there is no other. Undefined until the chain has answered for all
 * keys.
 */
export function getAccountsOfWallet(): readonly string[] | undefined {
  const { account_refs, isComplete } = AccountRefsStore.getState()
  const { linkedAccounts } = AccountStore.getState()
  const known = [...account_refs, ...linkedAccounts].map(id => ChainStore.getAccount(id))
  const accounts = known.filter(account => account !== null)
  const levels = accounts.map(account => accountAuthority(account, reachOfWallet))
  if (!isComplete || levels.includes(undefined)) return undefined
  const level = levels.includes('full') ? 'full' : 'partial'
  const names = accounts.flatMap((account, i) => (account && levels[i] === level ? account.name : []))
  ofWallet = reuse(ofWallet, [...new Set(names)].sort())
  return ofWallet
}

/** Returns the names of the accounts that these public keys belong to; none if the chain does not answer in time. */
export async function accountsOfKeys(publicKeys: readonly string[]): Promise<readonly string[]> {
  try {
    const refs = await FetchChain('getAccountRefsOfKey', publicKeys, ANSWER_MS)
    const names = await FetchChain('getAccountName', [...new Set(refs.flatMap(ids => [...(ids ?? [])]))], ANSWER_MS)
    return names.filter(name => name !== null).sort()
  } catch (error) {
    console.warn('The accounts of the keys are not known yet', error)
    return []
  }
}

/**
 * Links the accounts of each wallet that opens from now on: those that its database stores and those that its keys sign for.
 * Stores there what is linked later. A repeated call changes nothing.
 */
export function followWallets(): void {
  onWalletOpened(loadLinkedAccounts)
  AccountRefsStore.listen(linkReferenced)
  AccountActions.linkAccount.handlers.add(rememberLink)
  AccountActions.addAccount.handlers.add(rememberLink)
  AccountActions.unlinkAccount.handlers.add(forgetLink)
}

async function loadLinkedAccounts(): Promise<void> {
  const records = await iDB.load_data('linked_accounts')
  // Old records name no chain.
  const ofChain = records.filter(({ chainId }) => !chainId || chainId === iDB.chain_id)
  AccountActions.setLinkedAccounts(new Set(ofChain.map(({ name }) => name)))
  // Needs an answer of the node, which opening a wallet must not wait for.
  void linkReferenced()
}

/** Links the accounts of the open wallet's keys. */
export async function linkReferenced(): Promise<void> {
  const { account_refs } = AccountRefsStore.getState()
  const { linkedAccounts } = AccountStore.getState()
  if (account_refs.size === 0) return
  const names = await FetchChain('getAccountName', [...account_refs], 0)
  const isOutdated =
    account_refs !== AccountRefsStore.getState().account_refs ||
    linkedAccounts !== AccountStore.getState().linkedAccounts
  if (isOutdated) return
  AccountActions.setLinkedAccounts(new Set([...linkedAccounts, ...names.filter(name => name !== null)]))
}

function rememberLink(name: string): void {
  const chainId = iDB.chain_id ?? ''
  iDB.add_to_store('linked_accounts', { name, chainId }).catch(error => {
    // A `ConstraintError`: it is linked already.
    if (error.name !== 'ConstraintError') console.warn(`${name} was not linked for the next start`, error)
  })
}

export function forgetLink(name: string): void {
  iDB.remove_from_store('linked_accounts', name).catch(error => console.warn(`${name} is still linked`, error))
}
