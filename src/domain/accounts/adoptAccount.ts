import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { getMyAccounts, isMyAccount } from './myAccounts'

const TIMEOUT_MS = 3000

/**
 * Makes the first account that the wallet has keys of the current one, if there is none. To be called after another wallet
 * has been opened or a key imported. Waits for the chain to name the accounts of the keys.
 */
export async function adoptAccount(): Promise<void> {
  const isWanted = () => AccountStore.getState().currentAccount === undefined
  const find = () => getMyAccounts().find(name => isMyAccount(ChainStore.getAccount(name)))
  if (!isWanted()) return
  const found = find() ?? (await firstChange(find, isWanted))
  if (found && isWanted()) AccountActions.setCurrentAccount(found)
}

/** Returns what `find` finds after a change of accounts or chain; undefined after the timeout or when it is no longer wanted. */
function firstChange(find: () => string | undefined, isWanted: () => boolean): Promise<string | undefined> {
  return new Promise(resolve => {
    const look = () => {
      const found = isWanted() ? find() : undefined
      if (found || !isWanted()) end(found)
    }
    const end = (found?: string) => {
      clearTimeout(timer)
      stopChain()
      stopAccounts()
      resolve(found)
    }
    const timer = setTimeout(end, TIMEOUT_MS)
    const stopChain = ChainStore.subscribe(look)
    const stopAccounts = AccountStore.listen(look)
  })
}
