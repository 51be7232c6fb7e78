import { keyOfEntry } from '@core/openings'
import { transactionClose } from '@core/shell/transactionClose'
import { messageOf } from '@core/UserError'
import { useStore } from '@core/useStore'
import type { Outcome } from '@domain/transactions/operations'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { notifyError } from '@ui/messages/notifyError'
import { openNotice } from '@ui/messages/openNotice'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'react-router'

/**
 * Runs a task as soon as it is defined. `signal` aborts when the user leaves the page. Going back to a page whose transaction was
 * sent does not run it again; opening the same address again does.
 *
 * The phone's shell may close the page when the transaction is in a block, or when the user declines. It is not notified any more
 * once another address is open: it would close that one.
 *
 * Returns whether the task has ended.
 *
 * The component needs the key of the location.
 */
export function useShellTask(task: ((signal: AbortSignal) => Promise<Outcome | undefined>) | undefined): boolean {
  const { key } = useLocation()
  const pageSignal = useUnmountSignal()
  const [isOver, setOver] = useState(() => history.state?.isSent === true)
  // An effect alone may run twice for one visit.
  const isStarted = useRef(false)
  useEffect(() => {
    if (!task || isStarted.current || keyOfEntry() !== key || history.state.isSent) return
    isStarted.current = true
    const { question } = TransactionConfirmStore.getState()
    const report = (outcome: Outcome | undefined) => {
      // Once the confirm dialog has opened, it tells the shell itself that the user declines, as on all pages.
      const isDeclinedBefore = outcome === 'cancelled' && TransactionConfirmStore.getState().question === question
      if (keyOfEntry() === key && (outcome === 'included' || isDeclinedBefore)) transactionClose()
    }
    const tell = (error: unknown) => {
      const signal = pageSignal()
      if (signal.aborted) notifyError(error)
      // The page has nothing else to say.
      else signal.addEventListener('abort', openNotice('error', { message: messageOf(error) }))
    }
    Promise.resolve()
      .then(() => task(pageSignal()))
      .then(report, tell)
      .finally(() => setOver(true))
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
