import { setupNativeBridge } from '@core/shell/nativeBridge'
import { getMyAccounts } from '@domain/accounts/myAccounts'
import { useEffect } from 'react'

/** Shows nothing. While it stands, the phone's shell can ask which account the user works with. */
export function Demo() {
  useEffect(() => {
    setupNativeBridge(bridge =>
      bridge.registerHandler('getBtsAccount', (_, respond) => {
        const [account] = getMyAccounts()
        respond(
          account ? { code: '200', message: 'SUCCESS', btsAccount: account } : { code: '500', message: 'not login' },
        )
      }),
    )
  }, [])
  return null
}
