import { refreshReads, repeatReads, resumeReads } from '@core/freshReads'
import { IntlStore, textsLoaded } from '@core/i18n/IntlStore'
import { queryClient } from '@core/queryClient'
import type { ServiceOutcome } from '@domain/services/requests/judgeReply'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { resumeSession } from '@domain/services/session/renewSession'
import { SessionStore } from '@domain/services/session/SessionStore'
import { AccountStore } from '@domain/user/AccountStore'
import type { Query } from '@tanstack/react-query'
import { useEffect } from 'react'
import { followNetwork } from './followNetwork'

const AWAY_MS = 30_000

/**
 * Counted from the start of the app, so that the requests of all phones are spread over it when the services are back. A quiet read without
 * an answer takes 50 seconds: with a shorter interval the next one would start a whole interval later.
 */
const REPEAT_MS = 52_000

/**
 * Repeats the reads on the screen when the user returns to the app after half a minute or more, when the phone is back on a network or
 * changes it, and in another time zone. Also when another page has logged in after the end of a session, and if some have failed while
 * there was no node. Those without an answer are repeated until there is one: the services can be away for longer than `refreshReads`
 * lasts.
 */
export function useFreshReads(hasNode: boolean): void {
  useEffect(() => {
    let seenAt = Date.now()
    let isBack = false
    // A sleep of the phone can come without an event.
    const timer = setInterval(() => {
      if (document.hidden) return
      // Not when only the network was away. The clock may have been set back meanwhile.
      isBack ||= Math.abs(Date.now() - seenAt) >= AWAY_MS
      seenAt = Date.now()
      if (!isBack || !navigator.onLine) return
      isBack = false
      userReturned().catch(console.warn)
    }, 1000)
    return () => clearInterval(timer)
  }, [])

  useEffect(() => {
    let offset = new Date().getTimezoneOffset()
    // Another time zone comes without an event.
    const timer = setInterval(() => {
      const current = new Date().getTimezoneOffset()
      if (document.hidden || current === offset) return
      offset = current
      // Renders the times on the screen again. Those of the services are converted when they arrive.
      textsLoaded({ ...IntlStore.getState().loaded })
      void catchUp()
    }, 1000)
    return () => clearInterval(timer)
  }, [])

  useEffect(() => {
    const timer = setInterval(() => {
      if (!document.hidden) void repeatFailed()
    }, REPEAT_MS)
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

/** Repeats one read without an answer, and the others once it has got one: services that are starting again get few requests. */
async function repeatFailed(): Promise<void> {
  const [longest] = readsWith('failed').sort((a, b) => endedAt(a) - endedAt(b))
  if (!longest) return
  await repeatReads([longest])
  if (endOf(longest) !== 'failed') await repeatReads(readsWith('failed'))
}

/** Whether a read on the screen has ended with this kind of outcome. */
function hasReads(kind: Kind): boolean {
  return readsWith(kind).length > 0
}

function readsWith(kind: Kind): Query[] {
  const reads = queryClient.getQueryCache().findAll({ queryKey: ['services'], type: 'active' })
  return reads.filter(read => endOf(read) === kind)
}

function endedAt({ state }: Query): number {
  return Math.max(state.dataUpdatedAt, state.errorUpdatedAt)
}

/** Returns the kind of a read's last outcome. Ledgers have it in their error, those of the partner have none. */
function endOf({ state: { data, error } }: Query): Kind | undefined {
  const { outcome } = ((error ?? data) as Ended | undefined) ?? {}
  // A proxy has answered in place of the services.
  if (outcome?.kind === 'refused' && outcome.isForeign) return 'failed'
  return outcome?.kind ?? (error ? 'failed' : undefined)
}

type Kind = ServiceOutcome<unknown>['kind']
type Ended = Partial<Pick<ServiceRead<unknown>, 'outcome'>>
