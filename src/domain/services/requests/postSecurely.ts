import { chainClock } from '@chainlib/chain/chainClock'
import { account } from '@core/i18n/texts/account'
import { textsOf } from '@core/i18n/textsOf'
import { UserError } from '@core/UserError'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { type DirectCall, exchange } from './direct'
import { secureRequest } from './secureRequest'

const { text } = textsOf(account)

/** Posts parameters that are encrypted with the account's memo key, so that only the services can read them. */
export const postSecurely: DirectCall = (endpoint, params = {}, timeoutMs) => {
  const compose = async () => {
    const { currentAccount } = AccountStore.getState()
    if (!currentAccount) throw new UserError(text('app.login_needed'))
    const account = await findAccount(currentAccount)
    return secureRequest(endpoint.path, params, account, AccountStore.getState().token)
  }
  return exchangeSecurely(endpoint, compose, timeoutMs)
}

/** Largest difference to the phone's clock that the services accept in encrypted requests. */
const CLOCK_TOLERANCE_MS = 600_000

/** `exchange` for encrypted requests, which contain the phone's time. A refusal names the clock if that is wrong. */
export const exchangeSecurely: typeof exchange = async (...request) => {
  const outcome = await exchange(...request)
  if (outcome.kind !== 'refused' || Math.abs(chainClock.offset()) <= CLOCK_TOLERANCE_MS) return outcome
  const msg = text('webapp.account.clock_wrong')
  return { ...outcome, msg, reply: { ...outcome.reply, msg } }
}
