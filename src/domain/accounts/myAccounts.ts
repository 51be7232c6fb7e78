import { ANSWER_MS } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { reuse } from '@chainlib/chain/cache/reuse'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { AccountStore } from '@domain/user/AccountStore'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { AccountRefsStore } from './AccountRefsStore'
import { accountAuthority, type Reach } from './accountAuthority'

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

/** Whether these keys can sign for an account now, alone or with others; undefined while that is not known. */
function canSign(account: Answer<ChainAccount>, keys: Reach): boolean | undefined {
  if (account === null) return false
  const level = accountAuthority(account, keys)
  if (level) return level !== 'none'
  // A key of its own is enough, while the accounts that it names are still loading.
  return (account && signersOf(account).some(keys.hasKey)) || undefined
}

/**
 * Whether the user has keys of an account; undefined while that is not known. It can still be another person's: only
 * `getMyAccounts` says whose it is.
 */
export function isMyAccount(nameOrId: string): boolean | undefined {
  return canSign(ChainStore.getAccount(nameOrId), reach)
}

/** The same for the stored keys of the open wallet. The keys of a login do not count. */
export function isOfWallet(account: string | ChainAccount): boolean | undefined {
  return canSign(typeof account === 'string' ? ChainStore.getAccount(account) : account, reachOfWallet)
}

let mine: readonly string[] = []

/**
 * Returns the current account and the linked ones that the user has keys of, sorted: the same list while nothing in it changes.
 * A key alone makes no account the user's, because anyone can let it sign for one of their own. Linked accounts without a key are
 * those of former users of the phone, or still loading.
 */
export function getMyAccounts(): readonly string[] {
  const { currentAccount, linkedAccounts } = AccountStore.getState()
  const usable = [...linkedAccounts].filter(isMyAccount)
  mine = reuse(mine, [...new Set(currentAccount ? [...usable, currentAccount] : usable)].sort())
  return mine
}

/**
 * Sorts the ids of accounts, the oldest first: the chain numbers them. Accounts that others make for a known key are younger than
 * the user's, but they can also add the key to an older one.
 */
const byAge = (one: string, other: string) => numberOf(one) - numberOf(other)
const numberOf = (id: string) => Number(id.split('.').at(-1))

let ofWallet: readonly string[] = []

/** Returns all accounts that `isOfWallet` is true for, the oldest first. Undefined until the chain has answered for all keys. */
export function getAccountsOfWallet(): readonly string[] | undefined {
  const { account_refs, isComplete } = AccountRefsStore.getState()
  const { linkedAccounts, currentAccount } = AccountStore.getState()
  // The current account may have got a key after that was looked up.
  const known = [...account_refs, ...linkedAccounts, ...(currentAccount ? [currentAccount] : [])]
  const areOfWallet = known.map(id => isOfWallet(id))
  if (!isComplete || areOfWallet.includes(undefined)) return undefined
  const accounts = known.flatMap((id, i) => (areOfWallet[i] && ChainStore.getAccount(id)) || [])
  const names = accounts.sort((one, other) => byAge(one.id, other.id)).map(({ name }) => name)
  ofWallet = reuse(ofWallet, [...new Set(names)])
  return ofWallet
}

/**
 * Returns the names of the accounts that these public keys belong to, the oldest first; none if the chain does not answer in time.
 * Does not rely on earlier answers: an account may have got a key since.
 */
export async function accountsOfKeys(publicKeys: readonly string[]): Promise<readonly string[]> {
  AccountRefsStore.lookUpAgain(publicKeys)
  try {
    const refs = await FetchChain('getAccountRefsOfKey', publicKeys, ANSWER_MS)
    const ids = [...new Set(refs.flatMap(ids => [...(ids ?? [])]))].sort(byAge)
    const names = await FetchChain('getAccountName', ids, ANSWER_MS)
    return names.filter(name => name !== null)
  } catch (error) {
    console.warn('The accounts of the keys are not known yet', error)
    return []
  }
}
