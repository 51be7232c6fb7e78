import { useStore } from '@core/useStore'
import { TransactionConfirmStore } from './TransactionConfirmStore'

/** Returns whether a confirmed transaction waits for its inclusion. The confirm dialog is closed meanwhile. */
export function useIsSending(): boolean {
  return useStore(TransactionConfirmStore, ({ sending }) => sending > 0)
}
