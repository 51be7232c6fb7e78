import { transactionClose } from '@core/shell/transactionClose'
import { useStore } from '@core/useStore'
import type { Outcome } from '@domain/transactions/operations'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { notifyError } from '@ui/messages/notifyError'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useEffect, useEffectEvent, useRef } from 'react'
import { useLocation, useNavigate } from 'react-router'

/** `location.state` of a history entry whose transaction was sent. */
const SENT = 'sent'

/**
 * Runs a task as soon as it is defined. `signal` aborts when the user leaves the page. Going back to a page whose transaction was
 * sent does not run it again; opening the same address again does. The phone's shell is notified when the transaction is in a
 * block, and may then close the page. If the user declines, the confirm dialog notifies it.
 *
 * The component needs the key of `useVisit`.
 */
export function useShellTask(task: ((signal: AbortSignal) => Promise<Outcome>) | undefined): void {
  const { pathname, search, state } = useLocation()
  const navigate = useNavigate()
  const pageSignal = useUnmountSignal()
  // An effect alone may run twice for one visit.
  const isStarted = useRef(false)
  useEffect(() => {
    if (!task || isStarted.current || state === SENT) return
    isStarted.current = true
    Promise.resolve()
      .then(() => task(pageSignal()))
      .then(outcome => outcome === 'included' && transactionClose(), notifyError)
  })

  // Marked at once, because the answer may be lost, and the user may leave or reload the page before it comes.
  const sending = useStore(TransactionConfirmStore, state => state.sending)
  const before = useRef(sending)
  const markSent = useEffectEvent(() => {
    if (isStarted.current) void navigate(pathname + search, { replace: true, state: SENT })
  })
  useEffect(() => {
    // An earlier payment may still be under way when the page opens.
    if (sending > before.current) markSent()
    before.current = sending
  }, [sending])
}
