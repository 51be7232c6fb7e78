import { setupNativeBridge } from '@core/shell/nativeBridge'
import { useEffect } from 'react'

/** Loads after the first screen. The shell wants its answer at once. */
let getUsableAccounts = (): readonly string[] => []

/** Draws nothing. While it is mounted, the phone's shell can ask which account the user works with. */
export function Demo() {
  useEffect(() => {
    import('@domain/accounts/myAccounts').then(module => {
      getUsableAccounts = module.getUsableAccounts
    }, console.error)
    setupNativeBridge(bridge =>
      bridge.registerHandler('getBtsAccount', (_, respond) => {
        const [account] = getUsableAccounts()
        respond(
          account ? { code: '200', message: 'SUCCESS', btsAccount: account } : { code: '500', message: 'not login' },
        )
      }),
    )
  }, [])
  return null
}
