import { refreshReads, resumeReads } from '@core/freshReads'
import { queryClient } from '@core/queryClient'
import type { ServiceOutcome } from '@domain/services/requests/judgeReply'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { resumeSession } from '@domain/services/session/renewSession'
import { SessionStore } from '@domain/services/session/SessionStore'
import { AccountStore } from '@domain/user/AccountStore'
import { useEffect } from 'react'
import { followNetwork } from './followNetwork'

const AWAY_MS = 30_000

/**
 * Repeats the reads on the screen when the user returns to the app after half a minute or more, and when the phone is back on a network
 * or changes it. Also when another page has logged in after the end of a session, and if some have failed while there was no node.
 */
export function useFreshReads(hasNode: boolean): void {
  useEffect(() => {
    let seenAt = Date.now()
    // A sleep of the phone can come without an event.
    const timer = setInterval(() => {
      if (document.hidden || !navigator.onLine) return
      const awayMs = Date.now() - seenAt
      seenAt = Date.now()
      if (awayMs >= AWAY_MS) userReturned().catch(console.warn)
    }, 1000)
    return () => clearInterval(timer)
  }, [])

  useEffect(() => followNetwork(catchUp), [])

  useEffect(() => {
    let previous = AccountStore.getState()
    return AccountStore.listen(user => {
      const { currentAccount, token } = previous
      previous = user
      // Another account has reads of its own, which the page sends anyway.
      const isNew = user.currentAccount === currentAccount && user.token !== undefined && token === undefined
      // A login in this page repeats the reads itself.
      if (isNew && !SessionStore.isHeld) void catchUp()
    })
  }, [])

  useEffect(() => {
    if (hasNode && hasReads('failed')) void catchUp()
  }, [hasNode])
}

async function catchUp(): Promise<void> {
  await resumeReads()
  // Phones that wake up report a network before it carries anything.
  if (hasReads('failed')) await refreshReads()
}

/** Also resumes a session that has ended meanwhile, such as by a login on another device, if the keys are still open. */
async function userReturned(): Promise<void> {
  await catchUp()
  // The network can come later than the user. Until then `refreshReads` repeats what has failed.
  for (let seconds = 0; seconds < 120 && hasReads('failed') && !hasReads('session'); seconds++) {
    await new Promise(resolve => setTimeout(resolve, 1000))
  }
  if (hasReads('session')) await resumeSession()
}

/** Whether a read on the screen has ended with this kind of outcome. Ledgers have it in their error, those of the partner have none. */
function hasReads(kind: ServiceOutcome<unknown>['kind']): boolean {
  const reads = queryClient.getQueryCache().findAll({ queryKey: ['services'], type: 'active' })
  return reads.some(({ state: { data, error } }) => {
    const { outcome } = ((error ?? data) as Ended | undefined) ?? {}
    return (outcome?.kind ?? (error && 'failed')) === kind
  })
}

type Ended = Partial<Pick<ServiceRead<unknown>, 'outcome'>>
