import type { ChainAccount } from '@chainlib/chain/objects'
import { apiConfig, serviceMemoPublicKey } from '@core/config'
import { isIOS } from '@core/device'
import { textual } from '@core/schema'
import { UserError } from '@core/UserError'
import { newAccounts } from '@domain/accounts/newAccounts'
import { AccountStore } from '@domain/user/AccountStore'
import { readMemo } from '@domain/wallet/keys/decodeMemo'
import type { FindKey } from '@domain/wallet/keys/keyring'
import { textOfMemo } from '@domain/wallet/keys/textOfMemo'
import { NotificationActions } from '@ui/messages/NotificationActions'
import * as v from 'valibot'
import type { Endpoint } from '../requests/Endpoint'
import type { ServiceOutcome } from '../requests/judgeReply'
import { postSecurely } from '../requests/postSecurely'
import { holdsMemoKey, sealForServices } from '../requests/secureRequest'
import { text } from '../text'
import { type LoginRequests, loginRequests } from './loginRequests'
import { SessionStore } from './SessionStore'

const TIMEOUT_MS = 10_000

/** How long a login waits for the services to know a new account, and the wait before each repeated check. */
const ARRIVAL_MS = 10_000
const PAUSE_MS = 1000

/** Returns whether the login needs no code. */
export const loginCheck: Endpoint<boolean> = {
  path: apiConfig.loginCheck,
  data: v.pipe(v.unknown(), v.transform(Boolean)),
}

/** A token that only the account's memo key opens. */
const sealedToken = v.object({ data: v.string(), nonce: textual })
type SealedToken = v.InferOutput<typeof sealedToken>
export const loginEndpoint: Endpoint<SealedToken> = { path: apiConfig.LOGIN, data: sealedToken }

export type LoginEnd =
  /**
   * The services have accepted the account, or did not answer: the chain works without them. Without a `token` the session
   * has not changed.
   */
  | { readonly kind: 'done'; readonly token?: string }
  /** The user has closed the code dialog. */
  | { readonly kind: 'declined' }
  /** Ended by another login, a closed dialog or a log-out. The caller must change nothing. */
  | { readonly kind: 'ended' }

/** The services have refused the login. */
export class LoginRefusedError extends UserError {
  readonly step: 'check' | 'login'

  constructor(message: string, step: 'check' | 'login') {
    super(message)
    this.step = step
  }
}

class NoAnswerError extends Error {}

let current: AbortController | undefined

export function isLoggingIn(): boolean {
  return current !== undefined
}

export function endLogin(): void {
  current?.abort()
}

interface LoginOptions {
  readonly dismissed?: AbortSignal | undefined
  /** Asks for no code and shows no notice. Without them there may be no session. */
  readonly isQuiet?: boolean
}

/**
 * Logs an account in at the services: their check, a code if they want one, then the login itself. It reads the account's keys
 * by `find` and only drops a session that has ended: the caller puts keys, account and token in use once it is done. A new
 * login ends the previous one; so do a log-out and `dismissed`.
 */
export async function logIn(
  account: ChainAccount,
  find: FindKey,
  { dismissed, isQuiet = false }: LoginOptions = {},
): Promise<LoginEnd> {
  endLogin()
  const login = new AbortController()
  current = login
  const end = () => login.abort()
  dismissed?.addEventListener('abort', end)
  if (dismissed?.aborted) end()
  const unsubscribe = AccountStore.onChanged(end)
  try {
    return await takeSteps(loginRequests(account, find), find, login.signal, isQuiet)
  } catch (error) {
    if (login.signal.aborted) return { kind: 'ended' }
    if (!(error instanceof NoAnswerError)) throw error
    if (!isQuiet) NotificationActions.warning(text('app.no_session'))
    return { kind: 'done' }
  } finally {
    unsubscribe()
    dismissed?.removeEventListener('abort', end)
    if (current === login) current = undefined
  }
}

/** Asks the services whether the session of the current account has ended, such as by a login on another device. */
export async function hasSessionEnded(btsAccount: string): Promise<boolean> {
  return (await postSecurely(loginCheck, { btsAccount }, TIMEOUT_MS)).kind === 'session'
}

async function takeSteps(
  requests: LoginRequests,
  find: FindKey,
  ended: AbortSignal,
  isQuiet: boolean,
): Promise<LoginEnd> {
  const { account } = requests
  if (!holdsMemoKey(account, find)) return { kind: 'done' }
  const isKnown = await check(requests, ended)
  if (ended.aborted) return { kind: 'ended' }
  if (!isKnown && isQuiet) return { kind: 'done' }

  const discode = isKnown ? undefined : await SessionStore.askCode(requests, ended)
  if (ended.aborted) return { kind: 'ended' }
  if (!isKnown && discode === undefined) return { kind: 'declined' }

  const isSessionHeld = SessionStore.isHeld && AccountStore.getState().currentAccount === account.name
  if (isKnown && isSessionHeld) return { kind: 'done' }
  const token = await requestToken(requests, find, discode)
  return ended.aborted ? { kind: 'ended' } : { kind: 'done', token }
}

async function check({ account, postSecurely }: LoginRequests, ended: AbortSignal): Promise<boolean> {
  const ask = () => postSecurely(loginCheck, { btsAccount: account.name }, TIMEOUT_MS)
  let outcome = await ask()
  if (outcome.kind === 'session' && !ended.aborted) {
    // The request named an earlier session, which has ended.
    if (AccountStore.getState().currentAccount === account.name) SessionStore.set(undefined)
    outcome = await ask()
  }
  if (!newAccounts.has(account.name)) return dataOf(outcome, 'check')

  const limit = Date.now() + ARRIVAL_MS
  while (outcome.kind !== 'done' && outcome.kind !== 'failed' && Date.now() < limit) {
    await new Promise(resolve => setTimeout(resolve, PAUSE_MS))
    if (ended.aborted) return false
    outcome = await ask()
  }
  if (outcome.kind !== 'failed') newAccounts.delete(account.name)
  return dataOf(outcome, 'check', reason => text('webapp.account.not_accepted', { reason }))
}

/** Sends the account's name, encrypted with its memo key as a proof. `discode`: the services' reply to a verified code. */
async function requestToken({ account, post }: LoginRequests, find: FindKey, discode?: string): Promise<string> {
  const { from, message, nonce } = sealForServices(account, account.name, find)
  // The version request has these two values the other way round.
  const deviceOs = isIOS() ? '02' : '01'
  const login = { data: message, nonce, pubKey: from, device: 1, deviceOs, discode }
  const sealed = dataOf(await post(loginEndpoint, login, TIMEOUT_MS), 'login')
  const key = find(from)
  const memo = { from, to: serviceMemoPublicKey, nonce: sealed.nonce, message: sealed.data }
  const token = key && textOfMemo(readMemo(key, serviceMemoPublicKey, memo))
  if (!token) throw new LoginRefusedError(text('app.token_unreadable'), 'login')
  return token
}

/** `word` says what a refusal means. Default: its reason alone. */
function dataOf<Data>(outcome: ServiceOutcome<Data>, step: 'check' | 'login', word = (reason: string) => reason): Data {
  if (outcome.kind === 'done') return outcome.data
  if (outcome.kind === 'failed') throw new NoAnswerError(outcome.error.message, { cause: outcome.error })
  const msg = 'msg' in outcome ? outcome.msg : ''
  throw new LoginRefusedError(word(msg || text('app.service_refused')), step)
}
