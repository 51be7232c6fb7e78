import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import { type DirectCall, exchange } from './direct'

/** Posts parameters that are encrypted with the account's memo key, so that only the services can read them. */
export const postSecurely: DirectCall = (endpoint, params = {}, timeoutMs) => {
  const compose = async () => {
    const { currentAccount } = AccountStore.getState()
    if (!currentAccount) throw new UserError(text('app.login_needed'))
    // Loaded here, because the first screen needs no curves.
    const [{ findAccount }, { secureRequest }] = await Promise.all([
      import('@domain/transactions/findOnChain'),
      import('./secureRequest'),
    ])
    const account = await findAccount(currentAccount)
    return secureRequest(endpoint.path, params, account, AccountStore.getState().token)
  }
  return exchange(endpoint, compose, timeoutMs)
}
