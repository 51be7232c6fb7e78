import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import { type DirectCall, exchange } from './direct'

/** Only the services can read the parameters, and only with the account's memo key can they be sent. */
export const postSecurely: DirectCall = (endpoint, params = {}, timeoutMs) => {
  const compose = async () => {
    const { currentAccount } = AccountStore.getState()
    if (!currentAccount) throw new UserError(text('app.login_needed'))
    // With the curves, which the first screen does without.
    const [{ findAccount }, { secureRequest }] = await Promise.all([
      import('@domain/transactions/findOnChain'),
      import('./secureRequest'),
    ])
    const account = await findAccount(currentAccount)
    return secureRequest(endpoint.path, params, account, AccountStore.getState().token)
  }
  return exchange(endpoint, compose, timeoutMs)
}
