import { keyOfEntry } from '@core/openings'
import { setupNativeBridge } from './nativeBridge'

/** The only task of the page that the shell has opened last. `visit`: the history key of that page. */
let task: { readonly visit: string | undefined; isTold: boolean } | undefined

/** Tells the shell that it may close the page: the user has declined a transaction. */
export function closeAfterDecline(): void {
  if (task && task.visit === keyOfEntry()) task.isTold = true
  transactionClose()
}

/**
 * Tells the shell that it may close the page when the page's only task has ended. `end` resolves to whether it may. Does nothing if
 * the user has declined meanwhile, of which the shell knows, or if another address is open: the shell would close that one.
 */
export async function closeAfterTask(end: Promise<boolean>): Promise<void> {
  const own = { visit: keyOfEntry(), isTold: false }
  task = own
  if ((await end) && !own.isTold && keyOfEntry() === own.visit) transactionClose()
}

/** Tells the shell that it may close the page. */
export function transactionClose(): void {
  setupNativeBridge(bridge =>
    bridge.callHandler('transactionClose', { refresh: true }, response => console.info('transactionClose', response)),
  )
}
