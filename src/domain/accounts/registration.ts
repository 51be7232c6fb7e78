import { apiConfig, faucet, gatewayAccount } from '@core/config'
import { AnswerLostError, answerLost, requestJson, serviceUrl } from '@core/http'
import { account } from '@core/i18n/texts/account'
import { textsOf } from '@core/i18n/textsOf'
import { checked, matching, type Schema, textual } from '@core/schema'
import { UserError } from '@core/UserError'
import { findAccount } from '@domain/transactions/findOnChain'
import type { AbortState, Outcome } from '@domain/transactions/operations'
import { sendOperations } from '@domain/transactions/sendOperations'
import { generateKeyFromPassword, type Role, soleKey } from '@domain/wallet/keys/accountKeys'
import { takeNextKeys } from '@domain/wallet/keys/brainKeys'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { tellUser } from '@ui/dialogs/askUser'
import * as v from 'valibot'
import { newAccounts } from './newAccounts'
import { findOwners, type IsOwn, readOwners } from './owners'
import { accountCreated, sharedAccountFound } from './userEvents'

const { text } = textsOf(account)

export interface Registration {
  readonly name: string
  readonly password: string
  /** The characters of the captcha picture. */
  readonly validCode?: string | undefined
  /** Code of the user who sent the invitation. */
  readonly shareCode?: string | undefined
  readonly referrer?: string | undefined
}

const anything = v.optional(v.unknown())
const serviceReply = v.object({ code: textual, error: anything, data: anything, msg: anything })

export interface Registered {
  /** What the service says. */
  readonly answer: string
  /** Whether the account has these keys alone. Settles when a block has the account, some seconds later. */
  readonly isSafe: Promise<boolean>
}

/** Registers an account with the keys of its password; only public keys are sent. Throws the service's refusal. */
export async function registerAccount(registration: Registration): Promise<Registered> {
  const { name, password, validCode = null, shareCode = null, referrer } = registration
  const keyOf = (role: Role) => generateKeyFromPassword(name, role, password).pubKey
  const [owner, active] = [keyOf('owner'), keyOf('active')]
  const register = async () => {
    const { code, error, data, msg } = await post(serviceReply, serviceUrl(apiConfig.BASE, apiConfig.REGISTERACCOUNT), {
      accountDto: newAccount(name, owner, active, referrer),
      btsAccount: name,
      shareCode,
      validCode,
      regType: 'webapp',
    })
    if (code !== '1' || error) throw new UserError(firstText(error, data, msg) ?? text('app.service_refused'))
    return firstText(data, msg)
  }
  const isOwn = (key: string) => key === owner || key === active
  const answer = await orFound(register, name, isOwn)
  return { answer: answer ?? text('wallet.account_created', { name }), isSafe: isSafe(name, isOwn) }
}

/** How long a registration whose answer is lost is looked for on the chain. */
const SEARCH_MS = 10_000

/** Requests an account. Returns undefined if the answer was lost, now or earlier, and the account is there with the user's keys. */
async function orFound<Answer>(
  request: () => Promise<Answer>,
  name: string,
  isOwn: IsOwn,
): Promise<Answer | undefined> {
  const isRepeated = newAccounts.has(name)
  newAccounts.add(name)
  try {
    return await request()
  } catch (error) {
    const isLost = error instanceof AnswerLostError
    const owners = isLost
      ? await findOwners(name, isOwn, AbortSignal.timeout(SEARCH_MS))
      : await readOwners(name, isOwn).catch(() => undefined)
    if (owners === 'user') return undefined
    // The refused name can be that of an old account, which may rightly have other owners.
    if (!isLost) {
      // The account of an earlier request can still come.
      if (!isRepeated) newAccounts.delete(name)
      throw error
    }
    if (!owners) throw new UserError(text('webapp.account.may_come'), { cause: error })
    throw owners === 'shared' ? warnOfOthers(name) : new UserError(text('wallet_nameExist'), { cause: error })
  }
}

/** Whether the user alone can open the new account. If not, warns of it, and logs it out. */
async function isSafe(name: string, isOwn: IsOwn): Promise<boolean> {
  const isAlone = (await findOwners(name, isOwn)) === 'user'
  if (!isAlone) warnOfOthers(name)
  return isAlone
}

/** Opens a dialog, and returns its text as an error. */
function warnOfOthers(name: string): UserError {
  const warning = text('webapp.account.shared')
  tellUser(`${text('account_name')} ${name}`, warning)
  sharedAccountFound(name)
  return new UserError(warning)
}

/** The keys of the wallet that is open at this call. */
function keysOfWallet(): IsOwn {
  const { keys } = PrivateKeyStore.getState()
  return key => keys.has(key)
}

/** The `voting_account` of accounts that vote for themselves. */
const OWN_VOTE = '1.2.5'

/**
 * Creates an account with keys of the open wallet. A registrar pays on the chain and is the referrer, at 0 percent;
 * without one the faucet creates the account. The new account is linked, and becomes the current one if there is none. After `signal` has
 * aborted, no confirm dialog opens.
 */
export async function createAccount(name: string, registrar?: string, signal?: AbortState): Promise<Outcome> {
  if (!(await requestUnlock('wallet'))) return 'cancelled'
  if (registrar) {
    // The app may have been closed after an earlier payment. The node is asked: the cache may not know the account yet.
    const owners = await readOwners(name, keysOfWallet())
    if (owners === 'user') {
      accountCreated(name)
      return 'included'
    }
    if (owners) throw new UserError(text('wallet_nameExist'))
  }
  const [owner, active] = (await takeNextKeys(2)).map(({ private_key }) => private_key.toPublicKey().toString())
  if (!owner || !active) throw new UserError(text('wallet.missing_brainkey'))
  if (registrar) {
    const outcome = await createOnChain(name, owner, active, registrar, signal)
    if (outcome === 'included') accountCreated(name)
    return outcome
  }
  // An earlier request, whose answer was lost, had other keys of the wallet.
  const isOwn = keysOfWallet()
  await orFound(() => askFaucet(newAccount(name, owner, active, gatewayAccount.name)), name, isOwn)
  accountCreated(name)
  void isSafe(name, isOwn)
  return 'included'
}

async function createOnChain(
  name: string,
  owner: string,
  active: string,
  payer: string,
  signal?: AbortState,
): Promise<Outcome> {
  const { id: registrar } = await findAccount(payer)
  const options = { memo_key: active, voting_account: OWN_VOTE, num_witness: 0, num_committee: 0, votes: [] }
  const authorities = { owner: soleKey(owner), active: soleKey(active) }
  const account = { registrar, referrer: registrar, referrer_percent: 0, name, ...authorities, options }
  return sendOperations([['account_create', account]], { result: text('wallet.account_created', { name }), signal })
}

const faucetReply = v.object({ error: anything })
const faucetLimits = v.object({ remote_ip: anything, base: anything })

async function askFaucet(account: ReturnType<typeof newAccount>): Promise<void> {
  // A page that was loaded over HTTPS can only call HTTPS addresses.
  const root = globalThis.location?.protocol === 'https:' ? faucet.replace('http://', 'https://') : faucet
  const { error } = await post(faucetReply, serviceUrl(root, '/api/v1/accounts'), { account })
  if (!error) return
  const [limits] = matching(faucetLimits, error)
  throw new UserError(firstText(limits?.remote_ip, limits?.base, error) ?? text('app.service_refused'))
}

/** Returns the account in the form that both services take. Its active key is also its memo key. */
function newAccount(name: string, owner_key: string, active_key: string, referrer: string | null = null) {
  return { name, owner_key, active_key, memo_key: active_key, refcode: null, referrer }
}

async function post<Reply>(schema: Schema<Reply>, url: string, body: object): Promise<Reply> {
  const headers = { Accept: 'application/json', 'Content-type': 'application/json' }
  const reply = requestJson(url, { method: 'POST', mode: 'cors', headers, body: JSON.stringify(body) })
  return reply.then(answer => checked(schema, answer, url)).catch(answerLost)
}

/** Returns the first text. The services send a reason as a text or as a list of texts. */
function firstText(...values: readonly unknown[]): string | undefined {
  return values.flat().find((value): value is string => typeof value === 'string' && value !== '')
}
