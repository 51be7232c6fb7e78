import { transactionClose } from '@core/shell/transactionClose'
import type { Outcome } from '@domain/transactions/operations'
import { notifyError } from '@ui/messages/notifyError'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useEffect, useRef } from 'react'
import { useLocation, useNavigate, useNavigation } from 'react-router'

/** `signal` aborts when the user leaves the page. */
type Task = (signal: AbortSignal) => Promise<Outcome>

/** `location.state` of a history entry whose transaction was sent. */
const SENT = 'sent'

/** Outcomes by the key of the history entry: the user may leave the page before the outcome is known, and come back. */
const outcomes = new Map<string, Promise<Outcome>>()

/** Runs a task, unless an earlier one of the same history entry was sent, or the page is left by then. */
async function runOnce(entry: string, task: Task, pageSignal: () => AbortSignal): Promise<Outcome> {
  const earlier = await outcomes.get(entry)
  if (earlier && earlier !== 'cancelled') return earlier
  const signal = pageSignal()
  if (signal.aborted) return 'cancelled'
  const running = task(signal)
  outcomes.set(
    entry,
    running.catch(() => 'cancelled'),
  )
  const outcome = await running
  if (outcome === 'included') transactionClose()
  return outcome
}

/**
 * Runs a task as soon as it is defined. Going back to a page whose transaction was sent does not run it again; opening the same
 * address again does. The phone's shell is notified when the transaction is in a block, and may then close the page. If the user
 * declines, the confirm dialog notifies it. Its component needs the key of `useVisit`.
 */
export function useShellTask(task: Task | undefined): void {
  const { key, pathname, search, state } = useLocation()
  const isLeaving = useNavigation().state !== 'idle'
  const navigate = useNavigate()
  const navigateLater = useDelayedNavigation()
  const pageSignal = useUnmountSignal()
  // An effect alone may run twice for one visit.
  const isStarted = useRef(false)
  useEffect(() => {
    if (!task || isLeaving || isStarted.current || state === SENT) return
    isStarted.current = true
    const address = pathname + search
    if (key === 'default') {
      // All entries that were opened from outside share this key.
      void navigate(address, { replace: true })
      return
    }
    runOnce(key, task, pageSignal).then(outcome => {
      if (outcome !== 'cancelled') navigateLater(address, 0, { replace: true, state: SENT })
    }, notifyError)
  })
}
