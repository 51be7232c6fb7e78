import { setupNativeBridge } from '@core/shell/nativeBridge'
import { useEffect } from 'react'

/** Shows nothing. While it stands, the phone's shell can ask which account the user works with. */
export function Demo() {
  useEffect(() => {
    setupNativeBridge(bridge =>
      bridge.registerHandler('getBtsAccount', (_, respond) => respond({ code: '500', message: 'not login' })),
    )
  }, [])
  return null
}
