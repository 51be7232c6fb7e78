import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useEffect, useState } from 'react'

/** Maximum number of operations that are read for an account. */
const LIMIT = 1000

/**
 * Reads the histories of the accounts further back while that is wanted. Returns whether older operations are coming: false at the end
 * of the histories, at the limit, and after a failure.
 */
export function useOlderHistory(accounts: readonly Answer<ChainAccount>[], isWanted: boolean): boolean {
  const [unreadable, setUnreadable] = useState<ChainAccount>()
  const next = accounts.find(
    account => account?.hasOlderHistory && account !== unreadable && (account.history?.length ?? 0) < LIMIT,
  )
  useEffect(() => {
    if (isWanted && next) ChainStore.fetchOlderHistory(next.id).catch(() => setUnreadable(next))
  }, [isWanted, next])
  return isWanted && Boolean(next)
}
