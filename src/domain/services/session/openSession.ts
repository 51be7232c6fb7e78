import { apiConfig } from '@core/config'
import { text } from '@core/i18n/text'
import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import { loginOut } from '@domain/accounts/loginOut'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { NotificationActions } from '@ui/messages/NotificationActions'
import * as v from 'valibot'
import { direct } from '../requests/direct'
import type { Endpoint } from '../requests/Endpoint'
import { isDone, type ServiceOutcome } from '../requests/judgeReply'
import { holdsMemoKey } from '../requests/sealForServices'
import { LoginUtil } from './LoginUtil'
import { SessionStore } from './SessionStore'

/** Asks the user for a code and answers what the services gave for it. Undefined when the user gives up. */
export type AskCode = () => Promise<string | undefined>

const TIMEOUT_MS = 10_000

/** Answers whether the login needs no code. */
const loginCheck: Endpoint<boolean> = {
  path: apiConfig.loginCheck,
  data: v.pipe(v.unknown(), v.transform(Boolean)),
}

class NoAnswer extends Error {}

/**
 * The services' check, a code if they want one, and the login where no token of this run is held.
 * True also without a session: when the services cannot be reached (a notice says so, money on the chain does not wait for
 * them), and without the account's memo key. False: the user has closed the code dialog and is logged out.
 * Throws what the services refuse; whoever has opened the keys for this login then forgets them.
 */
export function openSession(askCode: AskCode): Promise<boolean> {
  return SessionStore.during(async () => {
    try {
      return await logIn(askCode)
    } catch (error) {
      if (!(error instanceof NoAnswer)) throw error
      // The user may have given up meanwhile.
      if (keyring.isOpen('account')) NotificationActions.warning(text('app.no_session'))
      return true
    }
  })
}

async function logIn(askCode: AskCode): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  const account = currentAccount && (await findAccount(currentAccount))
  if (!account || !holdsMemoKey(account)) return true

  const check = await direct.postSecurely(loginCheck, { btsAccount: account.name }, TIMEOUT_MS)
  const isKnown = dataOf(check)
  const discode = isKnown ? undefined : await askCode()
  if (!isKnown && discode === undefined) {
    loginOut()
    return false
  }
  if (!isKnown || !SessionStore.isHeld) dataOf(await LoginUtil.onLogin(account, discode, TIMEOUT_MS))
  // Whatever waited for the login goes on.
  void queryClient.invalidateQueries({ queryKey: ['services'] })
  return true
}

/** Nobody can be asked to log in here: that is a refusal like any other. */
function dataOf<T>(outcome: ServiceOutcome<T>): T {
  if (isDone(outcome)) return outcome.data
  if (outcome.kind === 'failed') throw new NoAnswer(outcome.error.message, { cause: outcome.error })
  const msg = 'msg' in outcome ? outcome.msg : ''
  throw new UserError(msg || text('app.service_refused'))
}
