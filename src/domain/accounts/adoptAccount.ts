import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { getMyAccounts, isMyAccount } from './myAccounts'

const TIMEOUT_MS = 3000

/**
 * After another wallet has been opened or a key imported: where nobody is logged in, the first account that the wallet has keys
 * of becomes the current one. It may take a moment until the chain has told whose keys they are.
 */
export async function adoptAccount(): Promise<void> {
  const isWanted = () => AccountStore.getState().currentAccount === undefined
  const find = () => getMyAccounts().find(name => isMyAccount(ChainStore.getAccount(name)))
  if (!isWanted()) return
  const found = find() ?? (await firstChange(find, isWanted))
  if (found && isWanted()) AccountActions.setCurrentAccount(found)
}

/** The first answer after a change of accounts or chain. Undefined when the time is over or nobody wants it any more. */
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
