import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { listOf } from '@core/schema'
import { storage } from '@core/storage'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'

/** Ids of the assets that the current account held last. They only say what to read first. */
const HELD = 'heldAssets'

/**
 * Requests the assets that an account holds, so that a screen which shows them next finds them in the cache. Remembers which they
 * are if it is the current account.
 */
export function requestAssets(account: ChainAccount): void {
  const held = Object.keys(account.balances).filter(id => Number(ChainStore.getAccountBalance(account, id)) > 0)
  if (account.name === AccountStore.getState().currentAccount) storage.remember(HELD, held)
  for (const asset of held) ChainStore.getAsset(asset)
}

/** Reads an account and its assets before they are needed. A failure is left to the code that needs them. */
export async function readAhead(name: string): Promise<void> {
  // Usually they are still the same, and need not wait for the account.
  for (const asset of storage.get(HELD, listOf(v.string()), [])) ChainStore.getAsset(asset)
  const account = await FetchChain('getAccount', name).catch(() => null)
  if (account) requestAssets(account)
}
