import { keyOfEntry } from '@core/openings'
import { closeAfterTask } from '@core/shell/transactionClose'
import { messageOf } from '@core/UserError'
import { useStore } from '@core/useStore'
import type { AbortState, Outcome } from '@domain/transactions/operations'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { notifyError } from '@ui/messages/notifyError'
import { openNotice } from '@ui/messages/openNotice'
import { usePageSignal } from '@ui/usePageSignal'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'react-router'

/**
 * Runs a task as soon as it is defined. `signal` aborts when the user leaves the page. Going back to a page whose transaction was
 * sent does not run it again; opening the same address again does.
 *
 * The phone's shell may close the page when the transaction is in a block, or when the user declines.
 *
 * Returns whether the task has ended.
 *
 * The component needs the key of the location.
 */
export function useShellTask(task: ((signal: AbortState) => Promise<Outcome | undefined>) | undefined): boolean {
  const { key } = useLocation()
  const pageSignal = usePageSignal()
  const unmountSignal = useUnmountSignal()
  const [isOver, setOver] = useState(() => history.state?.isSent === true)
  // An effect alone may run twice for one visit.
  const isStarted = useRef(false)
  useEffect(() => {
    if (!task || isStarted.current || keyOfEntry() !== key || history.state.isSent) return
    isStarted.current = true
    // After it was sent, "cancelled" means that no block has included it. The page says so, and stays.
    // Before that, it can also mean that the user is leaving: the shell would close the next page.
    const mayClose = (outcome: Outcome | undefined) =>
      outcome === 'included' || (outcome === 'cancelled' && !history.state.isSent && !pageSignal.aborted)
    const fail = (error: unknown) => {
      const signal = unmountSignal()
      if (signal.aborted) notifyError(error)
      // The page has nothing else to say.
      else signal.addEventListener('abort', openNotice('error', { message: messageOf(error) }))
      return false
    }
    const end = Promise.resolve().then(() => task(pageSignal))
    closeAfterTask(end.then(mayClose, fail)).finally(() => setOver(true))
  })

  // Marked at once, because the answer may be lost, and the user may leave or reload the page before it comes.
  const isSending = useStore(TransactionConfirmStore, ({ slot }) => slot.phase === 'sending')
  const wasSending = useRef(isSending)
  const markSent = useEffectEvent(() => {
    if (isStarted.current && keyOfEntry() === key) history.replaceState({ ...history.state, isSent: true }, '')
  })
  useEffect(() => {
    // An earlier payment may still be under way when the page opens.
    if (isSending && !wasSending.current) markSent()
    wasSending.current = isSending
  }, [isSending])
  return isOver
}
