import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'

/** Requests the assets that an account holds, so that a screen which shows them next finds them in the cache. */
export function requestAssets(account: ChainAccount): void {
  for (const asset of Object.keys(account.balances)) {
    if (Number(ChainStore.getAccountBalance(account, asset)) > 0) ChainStore.getAsset(asset)
  }
}

/** Reads an account and its assets before they are needed. A failure is left to the code that needs them. */
export async function readAhead(name: string): Promise<void> {
  const account = await FetchChain('getAccount', name).catch(() => null)
  if (account) requestAssets(account)
}
