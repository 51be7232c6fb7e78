import { transactionClose } from '@core/shell/transactionClose'
import type { Outcome } from '@domain/transactions/operations'
import { notifyError } from '@ui/messages/notifyError'
import { useVisit } from '@ui/useVisit'
import { useEffect, useRef } from 'react'

/**
 * Runs a task once for each visit of the page, as soon as it is defined. The phone's shell is notified when the transaction
 * is in a block, and may then close the page. If the user declines, the confirm dialog notifies it.
 */
export function useShellTask(task: (() => Promise<Outcome>) | undefined): void {
  const visit = useVisit()
  // An effect alone may run twice for one visit.
  const visited = useRef<string>(undefined)
  useEffect(() => {
    if (!task || visited.current === visit) return
    visited.current = visit
    task().then(outcome => outcome === 'included' && transactionClose(), notifyError)
  })
}
