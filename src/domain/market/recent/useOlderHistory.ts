import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useEffect, useState } from 'react'

/** Maximum number of operations that are read for an account. */
const LIMIT = 1000
/** Wait until a history that could not be read is asked for again. */
const RETRY_MS = 5_000

/**
 * Reads the histories of the accounts further back while that is wanted, and their beginnings again if that has failed. Returns
 * whether older operations are coming: false at the end of the histories, at the limit, and after a failure.
 */
export function useOlderHistory(accounts: readonly Answer<ChainAccount>[], isWanted: boolean): boolean {
  const [unreadable, setUnreadable] = useState<ChainAccount>()
  const next = accounts.find(
    account => account?.hasOlderHistory && account !== unreadable && (account.history?.length ?? 0) < LIMIT,
  )
  useEffect(() => {
    if (isWanted && next) ChainStore.fetchOlderHistory(next.id).catch(() => setUnreadable(next))
  }, [isWanted, next])

  // The chain cache reads the newest operations with the account, and after a failure only when there are new ones.
  const unread = accounts.find(account => account && !account.history)?.id
  useEffect(() => {
    if (!unread) return undefined
    const timer = setInterval(() => void ChainStore.fetchRecentHistory(unread), RETRY_MS)
    return () => clearInterval(timer)
  }, [unread])
  return isWanted && Boolean(next)
}
