import { setupNativeBridge } from './nativeBridge'

/** Tells the shell that it may close the page. */
export function transactionClose(): void {
  setupNativeBridge(bridge =>
    bridge.callHandler('transactionClose', { refresh: true }, response => console.info('transactionClose', response)),
  )
}
