import { setupNativeBridge } from '@core/shell/nativeBridge'
import { AccountStore } from '@domain/user/AccountStore'
import { useEffect } from 'react'

/** Draws nothing. While it is mounted, the phone's shell can ask which account the user works with. */
export function Demo() {
  useEffect(() => {
    setupNativeBridge(bridge =>
      bridge.registerHandler('getBtsAccount', (_, respond) => {
        const { currentAccount: btsAccount } = AccountStore.getState()
        respond(btsAccount ? { code: '200', message: 'SUCCESS', btsAccount } : { code: '500', message: 'not login' })
      }),
    )
  }, [])
  return null
}
