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
import { AccountRefsStore } from './AccountRefsStore'
import { type AuthorityLevel, accountAuthority, type Reach } from './accountAuthority'
import { forgetOwn, readOwn } from './ownAccounts'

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

/**
 * Whether the stored keys of the open wallet can sign for an account now, alone or with others; undefined while that is not
 * known. The keys of a login do not count.
 */
export function isOfWallet(nameOrId: string): boolean | undefined {
  const account = ChainStore.getAccount(nameOrId)
  if (account === null) return false
  const level = accountAuthority(account, reachOfWallet)
  return level && level !== 'none'
}

let ofWallet: readonly string[] = []

/** Returns all accounts that `isOfWallet` is true for, sorted. Undefined until the chain has answered for all keys. */
export function getAccountsOfWallet(): readonly string[] | undefined {
  const { account_refs, isComplete } = AccountRefsStore.getState()
  const { linkedAccounts, currentAccount } = AccountStore.getState()
  // The current account may have got a key after that was looked up.
  const known = [...account_refs, ...linkedAccounts, ...(currentAccount ? [currentAccount] : [])]
  const areOfWallet = known.map(isOfWallet)
  if (!isComplete || areOfWallet.includes(undefined)) return undefined
  const names = known.flatMap((id, i) => (areOfWallet[i] && ChainStore.getAccount(id)?.name) || [])
  ofWallet = reuse(ofWallet, [...new Set(names)].sort())
  return ofWallet
}

/**
 * Returns the names of the accounts that these public keys belong to; none if the chain does not answer in time. Does not rely on
 * earlier answers: an account may have got a key since.
 */
export async function accountsOfKeys(publicKeys: readonly string[]): Promise<readonly string[]> {
  AccountRefsStore.lookUpAgain(publicKeys)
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
 * A repeated call changes nothing.
 */
export function followWallets(): void {
  onWalletOpened(loadLinkedAccounts)
  AccountRefsStore.listen(linkReferenced)
  AccountActions.unlinkAccount.handlers.add(forgetOwn)
}

async function loadLinkedAccounts(): Promise<void> {
  const own = await readOwn()
  AccountActions.setLinkedAccounts(new Set(own.map(({ name }) => name)))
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
