import { queryClient, refetchQuietly } from '@core/queryClient'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { SessionStore } from '@domain/services/session/SessionStore'
import { AccountStore } from '@domain/user/AccountStore'
import { useEffect } from 'react'

const AWAY_MS = 30_000

/**
 * Repeats the reads on the screen when the user returns to the app, or the phone to a network, after half a minute or more. Also when
 * another page has logged in after the end of a session, and if some have failed while there was no node.
 */
export function useFreshReads(hasNode: boolean): void {
  useEffect(() => {
    let seenAt = Date.now()
    // A sleep of the phone can come without an event.
    const timer = setInterval(() => {
      if (document.hidden || !navigator.onLine) return
      const awayMs = Date.now() - seenAt
      seenAt = Date.now()
      if (awayMs >= AWAY_MS) void refetchQuietly()
    }, 1000)
    return () => clearInterval(timer)
  }, [])

  useEffect(() => {
    let previous = AccountStore.getState()
    return AccountStore.listen(user => {
      const { currentAccount, token } = previous
      previous = user
      // Another account has reads of its own, which the page sends anyway.
      const isNew = user.currentAccount === currentAccount && user.token !== undefined && token === undefined
      // A login in this page repeats the reads itself.
      if (isNew && !SessionStore.isHeld) void refetchQuietly()
    })
  }, [])

  // Phones that wake up report a network before it carries anything.
  useEffect(() => {
    if (hasNode && hasFailedReads()) void refetchQuietly()
  }, [hasNode])
}

function hasFailedReads(): boolean {
  const onScreen = { queryKey: ['services'], type: 'active' } as const
  const reads = queryClient.getQueriesData<Pick<ServiceRead<unknown>, 'outcome'>>(onScreen)
  return reads.some(([, read]) => read?.outcome?.kind === 'failed')
}
