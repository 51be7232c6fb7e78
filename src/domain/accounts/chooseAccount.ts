import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { iDB } from '@domain/wallet/storage/database'
import type { LinkedAccount } from '@domain/wallet/storage/walletDatabase'
import { AccountChoiceStore } from './AccountChoiceStore'
import { AccountRefsStore } from './AccountRefsStore'
import { lastUsed } from './linkedAccounts'
import { getAccountsOfWallet, isMyAccount, isOfWallet } from './myAccounts'

/** How long the caller waits for the chain to name the accounts of the wallet's keys. */
const TIMEOUT_MS = 3000

/**
 * The latest search for the user's account. It may go on after its caller has stopped waiting. Aborted with null: the default
 * reason is an error, whose stack keeps the calling form with its passwords and keys in memory as long as the signal.
 */
let latest = new AbortController()

/**
 * Chooses the account that opens with the wallet, unless the current one has a login or a key in it. Opens only the one that the
 * user has used last with this wallet: anyone can let a known key sign for an account of theirs. The user is asked about all
 * others, and there is no account before the answer. Settles when that is decided, or after a timeout. `readRecords` returns the
 * accounts that the user has had with the wallet.
 */
export async function chooseAccount(readRecords: () => Promise<readonly LinkedAccount[]>): Promise<void> {
  latest.abort(null)
  const search = new AbortController()
  latest = search
  AccountChoiceStore.ask([])
  const linked = await readRecords().catch(error => {
    console.warn('The user will be asked about each account of the wallet', error)
    return []
  })
  if (search.signal.aborted) return
  AccountRefsStore.lookUpUnused()
  await decideWhenKnown(linked, search)
}

/** Decides as soon as enough is known. Settles then, or after the timeout. */
function decideWhenKnown(linked: readonly LinkedAccount[], search: AbortController): Promise<void> {
  const wallet = iDB.wallet_name
  return new Promise(resolve => {
    let expected = AccountStore.getState().currentAccount
    const choose = (name: string | undefined) => {
      if (name === expected) return
      expected = name
      AccountActions.setCurrentAccount(name)
    }
    const look = () => {
      // A login, a log-out or another page has decided otherwise.
      if (AccountStore.getState().currentAccount !== expected || iDB.wallet_name !== wallet) return search.abort(null)
      const found = decide(linked)
      if (!found) return
      const { account, choices } = found
      // Without any, the search goes on: unlocking the wallet may find more of its keys.
      if (account !== undefined || choices.length > 0) search.abort(null)
      else resolve()
      choose(account)
      if (choices.length > 0) AccountChoiceStore.ask(choices)
    }
    // The search goes on: a slow node may still name the accounts.
    const timer = setTimeout(() => {
      if (expected !== undefined && isMyAccount(expected) === false) choose(undefined)
      resolve()
    }, TIMEOUT_MS)
    const stops = [ChainStore.subscribe(look), AccountStore.listen(look), AccountRefsStore.listen(look)]
    search.signal.addEventListener('abort', () => {
      clearTimeout(timer)
      for (const stop of stops) stop()
      resolve()
    })
    look()
  })
}

interface Decision {
  /** The account that opens without a question. */
  readonly account: string | undefined
  /** Without it, those that the user is asked about. */
  readonly choices: readonly string[]
}

/** Returns undefined until enough is known. */
function decide(linked: readonly LinkedAccount[]): Decision | undefined {
  const { currentAccount, passwordAccount } = AccountStore.getState()
  if (currentAccount !== undefined) {
    const stays = currentAccount === passwordAccount || isMyAccount(currentAccount)
    if (stays === undefined) return undefined
    if (stays) return { account: currentAccount, choices: [] }
  }
  const last = lastUsed(linked)
  const opens = last !== undefined && isOfWallet(last)
  if (opens === undefined) return undefined
  if (opens) return { account: last, choices: [] }
  const choices = getAccountsOfWallet()
  if (!choices) return undefined
  // Old records do not say which account was used last. There is no doubt if the wallet opens only one.
  const [only, another] = choices
  const isOld = linked.every(({ usedAt }) => usedAt === undefined)
  const isSure = isOld && another === undefined && linked.some(({ name }) => name === only)
  return isSure ? { account: only, choices: [] } : { account: undefined, choices }
}
