import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { chainClock } from '@chainlib/chain/chainClock'
import { newAccounts } from '@domain/accounts/newAccounts'
import { followUser, loginOut, sharedAccountFound } from '@domain/accounts/userEvents'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { requestUnlock, WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { restoreWallet } from '@domain/wallet/manageWallets'
import { closeWallet, openWallet } from '@domain/wallet/openWallet'
import { WalletDb } from '@domain/wallet/WalletDb'
import { memoryStorage } from '@testing/memoryStorage'
import { holdTime, joinWorld, leaveWorld, passTime } from '@testing/testWorld'
import { NotificationStore } from '@ui/messages/NotificationStore'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { actAs } from '../../../../sandbox/chain/actAs'
import { anyOf, createAccount } from '../../../../sandbox/chain/createAccount'
import { emptyOptions } from '../../../../sandbox/chain/putAccount'
import { chainId } from '../../../../sandbox/chain/seed'
import { keyOfSeed, wifOfSeed } from '../../../../sandbox/chain/signatures'
import { storedWallet, writeStoredWallet } from '../../../../sandbox/wallet/storedWallet'
import type { World } from '../../../../sandbox/world'
import { sessionRenewed } from '../requests/asUser'
import type { Endpoint } from '../requests/Endpoint'
import { FetchUtil } from '../requests/FetchUtil'
import { answeredData } from '../requests/judgeReply'
import { readForUser } from '../requests/ReadAgain'
import { SecurityFetchUtils } from '../requests/SecurityFetchUtils'
import { readForPage } from '../requests/useServiceRead'
import { codeRequests } from '../verification/codeRequests'
import { renewSession, resumeSession } from './renewSession'
import { SessionStore } from './SessionStore'
import { signIn } from './signIn'
import { unlockWith } from './unlockWith'

const stored = new Map<string, string>()
let world: World
let worlds = 0
/** What a path answers in place of the services. */
let instead: Map<string, () => unknown>
/** Paths of the requests, in their order. */
let asked: string[]

async function fetchFromWorld(address: string, init: RequestInit = {}): Promise<Response> {
  const url = new URL(address)
  const path = url.pathname.replace('/gateway', '')
  asked.push(path)
  const other = instead.get(path)
  if (other) return Response.json(await other())
  const reply = world.services.answer({
    method: init.method ?? 'GET',
    path,
    query: Object.fromEntries(url.searchParams),
    headers: Object.fromEntries(new Headers(init.headers)),
    body: String(init.body ?? ''),
  })
  return Response.json(reply?.body)
}

followUser()
// There is no wallet, unless a test makes one.
WalletDb.set(null)
beforeEach(async () => {
  // Each world issues other tokens.
  world = await joinWorld(`session ${++worlds}`)
  instead = new Map()
  vi.stubGlobal('fetch', fetchFromWorld)
  vi.stubGlobal('navigator', { userAgent: '' })
  vi.stubGlobal('localStorage', memoryStorage(stored))
  loginOut()
  SessionStore.answerLogin(false)
  asked = []
})
afterEach(async () => {
  vi.useRealTimers()
  newAccounts.clear()
  await leaveWorld(world)
})

const onScreen = new AbortController().signal
/** An operation whose data do not matter here. */
const at = (...path: [string, ...string[]]): Endpoint<unknown> => ({ path, data: v.unknown() })
const contacts = () => readForPage(at('/api/btsaccount/getbtsAccount'), { btsAccount: 'harbor-7' })
const session = () => {
  const { currentAccount, token } = AccountStore.getState()
  return { currentAccount, hasToken: token !== undefined, isOpen: keyring.isOpen() }
}
const loggedOut = { currentAccount: undefined, hasToken: false, isOpen: false }
const loggedIn = { currentAccount: 'harbor-7', hasToken: true, isOpen: true }
const notice = () => NotificationStore.getState().notification?.message
const question = () => SessionStore.getState().question

/** As after a start: an account without open keys or a session. */
async function startAs(name: string): Promise<readonly string[]> {
  AccountActions.linkAccount(name)
  const account = await FetchChain('getAccount', name)
  return account ? signersOf(account) : []
}

/** Waits for the unlock dialog and types a password into it. */
async function unlock(password: string, dismissed = onScreen): Promise<void> {
  const need = await vi.waitFor(() => {
    const { need } = WalletUnlockStore.getState()
    if (!need) throw new Error('No password is wanted')
    return need
  })
  await unlockWith(password, need, dismissed)
}

/** Lets a minute pass, after which the newest session counts as one that can have ended. */
function passMinute(): void {
  const now = performance.now() + 60_000
  vi.spyOn(performance, 'now').mockReturnValue(now)
}

/** Holds back the reply of a path until the returned function gives it. */
function holdReply(path: string): (reply: unknown) => void {
  let answer = (_: unknown) => {}
  const reply = new Promise(resolve => {
    answer = resolve
  })
  instead.set(path, () => reply)
  return answer
}

/** Stops the time once the chain cache has notified: a pending notice would keep all others back in real time. */
async function holdTimeOfCache(): Promise<void> {
  await new Promise<void>(resolve => {
    const unsubscribe = ChainStore.subscribe(() => {
      unsubscribe()
      resolve()
    })
    ChainStore.notifySubscribers()
  })
  holdTime(world)
}

/** Lets time pass until the task has ended. */
async function passUntil<Result>(task: Promise<Result>): Promise<Result> {
  let isRunning = true
  const end = () => {
    isRunning = false
  }
  task.then(end, end)
  while (isRunning) await passTime(world, 1)
  return task
}

test('a password unlocks the wallet, opens a session and answers what waits for a login', async () => {
  const purchase = SecurityFetchUtils.post(at('/api/btsaccount/loginCheck'), { btsAccount: 'harbor-7' })
  await vi.waitFor(() => expect(SessionStore.getState().isLoginWanted).toBe(true))
  expect(await signIn('harbor-7', 'wrong-lantern-19', onScreen)).toBe('wrongPassword')
  expect(session()).toEqual(loggedOut)
  expect(await signIn('harbor-7', 'quiet-lantern-19', onScreen)).toBe('open')
  expect(session()).toEqual(loggedIn)
  expect(await purchase).toMatchObject({ kind: 'done' })
  expect(await contacts()).toMatchObject({ kind: 'done', data: { userMobile: '+8613800427741' } })
  // The next wrong password locks the keys of this login.
  expect(await signIn('harbor-7', 'wrong-lantern-19', onScreen)).toBe('wrongPassword')
  expect(session()).toEqual({ ...loggedIn, isOpen: false })
})

test('a login right after the registration waits until the node and the services know the account', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  await holdTimeOfCache()
  newAccounts.add('lin-wei2019')
  const left = signIn('lin-wei2019', 'a wrong password', AbortSignal.abort())
  const login = signIn('lin-wei2019', 'kelp orbit fabric', onScreen)
  await passTime(world, 3)
  instead.set('/api/btsaccount/loginCheck', () => ({ code: '0', msg: 'no such account' }))
  const key = keyOfSeed('lin-wei2019activekelp orbit fabric')
  createAccount(world.chain, { name: 'lin-wei2019', owner: anyOf(key), active: anyOf(key), memo_key: key })
  expect(await passUntil(left)).toBe('abandoned')
  await passTime(world, 3)
  expect(session()).toEqual(loggedIn)
  instead.clear()
  expect(await passUntil(login)).toBe('open')
  expect(session()).toEqual({ ...loggedIn, currentAccount: 'lin-wei2019' })
})

test('a new account that does not arrive in time gets one sentence, and locks nothing', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  await holdTimeOfCache()
  for (const name of ['never-came-1', 'marble-21']) newAccounts.add(name)
  const late = (left: AbortSignal) => passUntil(signIn('never-came-1', 'kelp orbit fabric', left))
  await expect(late(onScreen)).rejects.toThrow('还没有写入区块链')
  expect(await late(AbortSignal.abort())).toBe('abandoned')
  expect(session()).toEqual(loggedIn)

  instead.set('/api/btsaccount/loginCheck', () => ({ code: '0', msg: 'no such account' }))
  const refused = passUntil(signIn('marble-21', 'silver-anchor-44', onScreen))
  await expect(refused).rejects.toThrow('您已登录，但服务器暂未接受此账户：no such account')
  expect(session()).toEqual({ currentAccount: 'marble-21', hasToken: false, isOpen: true })
})

test('a login does not open a new account that others turn out to have a key of', async () => {
  newAccounts.add('harbor-7')
  const answerLate = holdReply('/api/btsaccount/loginCheck')
  const login = signIn('harbor-7', 'quiet-lantern-19', onScreen)
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  sharedAccountFound('harbor-7')
  answerLate({ code: '1', data: true })
  expect(await login).toBe('abandoned')
  expect(session()).toEqual(loggedOut)
})

test('a new account is asked for one code, also if the services refuse the login then', async () => {
  newAccounts.add('marble-21')
  instead.set('/api/btsaccount/login', () => ({ code: '0', msg: 'Closed today' }))
  const refused = expect(signIn('marble-21', 'silver-anchor-44', onScreen)).rejects.toThrow('Closed today')
  await vi.waitFor(() => expect(question()).toBeDefined())
  question()?.answer('a verified code')
  await refused
  expect(question()).toBeUndefined()
})

test('a refused login names the clock of the phone if that is wrong', async () => {
  instead.set('/api/btsaccount/loginCheck', () => ({ code: '0', msg: 'the envelope is from another time' }))
  const refused = () => signIn('harbor-7', 'quiet-lantern-19', onScreen)
  await expect(refused()).rejects.toThrow('the envelope is from another time')
  vi.spyOn(chainClock, 'offset').mockReturnValueOnce(-3_600_000)
  await expect(refused()).rejects.toThrow('手机的时间不对')
})

test('a code that no other device has used opens the session where the services want one; without it the login fails', async () => {
  const abandoned = signIn('marble-21', 'silver-anchor-44', onScreen)
  await vi.waitFor(() => expect(question()).toBeDefined())
  expect(session()).toEqual(loggedOut)
  question()?.answer()
  expect(await abandoned).toBe('abandoned')
  expect(session()).toEqual(loggedOut)
  // No wallet is open that could store the log-out.
  expect([...stored]).toEqual([['_vantrix_wallet__pendingLogOuts', '["next"]']])

  const login = signIn('marble-21', 'silver-anchor-44', onScreen)
  await vi.waitFor(() => expect(question()).toBeDefined())
  const requests = question()?.requests
  if (!requests) throw new Error('No code is wanted')
  const { send, verify } = codeRequests({ scene: '17', login: requests })
  const contact = { receiverType: 'email', receiver: 'marble@quarry.example' } as const
  const { codes, sessions } = world.services.office
  const newest = () => codes.inbox.at(-1)?.code ?? ''
  await send(contact)
  // Another device logs in with this code.
  codes.take(contact.receiver, '17', newest())
  sessions.open('marble-21')
  expect(await verify(contact, newest())).toMatchObject({ kind: 'refused', msg: 'The code is wrong.' })
  await send(contact)
  question()?.answer(answeredData(await verify(contact, newest())))
  expect(await login).toBe('open')
  expect(session()).toEqual({ ...loggedIn, currentAccount: 'marble-21' })
})

test.each([
  ['/api/btsaccount/loginCheck', { code: '0', msg: 'Closed today' }, 'Closed today', true],
  ['/api/btsaccount/loginCheck', { code: '2', msg: 'Not in your country' }, 'Not in your country', true],
  ['/api/btsaccount/login', { code: '0', msg: 'No more logins' }, 'No more logins', false],
  ['/api/btsaccount/login', { code: '1', data: { data: 'ff00', nonce: '1' } }, '无法读取服务器返回的凭证', false],
])('%s answers %j: it costs the session, never the way to money on the chain', async (path, reply, reason, isIn) => {
  stored.set('_vantrix_wallet__settings_v3', '{"locale":"en"}')
  instead.set(path, () => reply)
  await expect(signIn('harbor-7', 'quiet-lantern-19', onScreen)).rejects.toThrow(reason)
  expect(session()).toEqual(isIn ? { ...loggedIn, hasToken: false } : loggedOut)
  expect(stored.get('_vantrix_wallet__settings_v3')).toBe('{"locale":"en"}')

  WalletUnlockActions.lock()
  const payment = requestUnlock(await startAs('harbor-7'))
  await unlock('quiet-lantern-19')
  expect(await payment).toBe(true)
  expect(notice()).toContain(reason)
  expect(session()).toEqual({ ...loggedIn, hasToken: false })
})

test('the token of an ended session does not shut the user out', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  world.services.office.sessions.end('harbor-7')
  WalletUnlockActions.lock()
  const payment = requestUnlock(await startAs('harbor-7'))
  await unlock('quiet-lantern-19')
  expect(await payment).toBe(true)
  expect(await contacts()).toMatchObject({ kind: 'done' })
})

test('without the services the wallet works on the chain, and what needs them later brings the session', async () => {
  instead.set('/api/btsaccount/loginCheck', () => Promise.reject(new TypeError('Failed to fetch')))
  expect(await signIn('harbor-7', 'quiet-lantern-19', onScreen)).toBe('open')
  expect(session()).toEqual({ ...loggedIn, hasToken: false })
  expect(notice()).toContain('暂时无法连接服务')
  instead.clear()
  expect(await FetchUtil.get(at('/api/btsaccount/getbtsAccount'), { btsAccount: 'harbor-7' })).toMatchObject({
    kind: 'done',
  })
  expect(session()).toEqual(loggedIn)
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('a session that ended locks the wallet and asks once; replies to the old one come too late to do that', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  const answerLate = holdReply('/api/late')
  const late = readForPage(at('/api/late'))

  world.services.office.sessions.end('harbor-7')
  expect(await Promise.all([contacts(), contacts()])).toEqual(Array(2).fill({ kind: 'session', isOver: true }))
  await unlock('quiet-lantern-19')
  expect(session()).toEqual(loggedIn)

  answerLate({ code: '7' })
  expect(await late).toEqual({ kind: 'session', isOver: true })
  expect(session()).toEqual(loggedIn)
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('a session that another device takes right after a login asks for the password again', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  const { sessions } = world.services.office
  const read = () => FetchUtil.get(at('/api/btsaccount/getbtsAccount'), { btsAccount: 'harbor-7' })
  for (const _ of ['once', 'and moments later']) {
    sessions.open('harbor-7')
    const started = read()
    await unlock('quiet-lantern-19')
    expect(await started).toMatchObject({ kind: 'done' })
  }
})

test('keys stay open while another page brings the next session, and lock before this page would log in itself', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  const { sessions } = world.services.office
  // As another page does.
  AccountActions.setToken(undefined)
  AccountActions.setToken(sessions.open('harbor-7'))
  expect(await contacts()).toMatchObject({ kind: 'done' })
  expect(session()).toEqual(loggedIn)

  sessions.open('harbor-7')
  AccountActions.setToken(undefined)
  await resumeSession()
  expect(session()).toEqual({ ...loggedIn, hasToken: false })
  await contacts()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
  expect(session()).toEqual({ ...loggedIn, hasToken: false, isOpen: false })
})

test('what the user has started is sent again in the new session, once', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  const post = SecurityFetchUtils.post
  const answers = [{ code: '6' }]
  instead.set('/api/fund/buy', () => answers.shift() ?? { code: '1' })
  expect(await post(at('/api/fund/buy'))).toMatchObject({ kind: 'done' })

  passMinute()
  answers.push({ code: '7' })
  const locked = post(at('/api/fund/buy'))
  await unlock('quiet-lantern-19')
  expect(await locked).toMatchObject({ kind: 'done' })

  passMinute()
  answers.push({ code: '7' })
  const given = post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
  WalletUnlockActions.cancel()
  expect(await given).toMatchObject({ kind: 'session' })
  expect(asked.filter(path => path === '/api/fund/buy')).toHaveLength(5)
})

test.each([
  ['the refusal', '/api/fund/buy', 'cancelled'],
  ['the new login', '/api/btsaccount/loginCheck', 'session'],
])(
  'what one user has started asks the next one for nothing, and is not sent again: %s comes late',
  async (_, late, kind) => {
    await signIn('harbor-7', 'quiet-lantern-19', onScreen)
    instead.set('/api/fund/buy', () => ({ code: '6' }))
    const answerLate = holdReply(late)
    const purchase = SecurityFetchUtils.post(at('/api/fund/buy'))
    await vi.waitFor(() => expect(asked.at(-1)).toBe(late))
    loginOut()
    // Without the memo key, which a session needs.
    await signIn('pebble-3', wifOfSeed('pebble-3ownernarrow-bridge-27'), onScreen)
    answerLate({ code: '6' })
    expect(await purchase).toMatchObject({ kind })
    expect(WalletUnlockStore.getState().need).toBeUndefined()
    expect(asked.filter(path => path === '/api/fund/buy')).toHaveLength(1)
  },
)

test('what a visitor has started is for the account that logs in for it, not for the next one', async () => {
  const answerLate = holdReply('/api/fund/buy')
  const purchase = SecurityFetchUtils.post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(SessionStore.getState().isLoginWanted).toBe(true))
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  await vi.waitFor(() => expect(asked.at(-1)).toBe('/api/fund/buy'))
  loginOut()
  await signIn('pebble-3', wifOfSeed('pebble-3ownernarrow-bridge-27'), onScreen)
  answerLate({ code: '6' })
  expect(await purchase).toEqual({ kind: 'cancelled' })
  expect(WalletUnlockStore.getState().need).toBeUndefined()
  expect(asked.filter(path => path === '/api/fund/buy')).toHaveLength(1)
})

test('a late refusal asks nothing of the account that another page has opened since', async () => {
  await signIn('harbor-7', wifOfSeed('harbor-7ownerquiet-lantern-19'), onScreen)
  const answerLate = holdReply('/api/fund/buy')
  const purchase = FetchUtil.post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(asked).toContain('/api/fund/buy'))
  loginOut()
  AccountActions.linkAccount('pebble-3')
  answerLate({ code: '6' })
  expect(await purchase).toEqual({ kind: 'cancelled' })
  await sessionRenewed()
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('a login whose code is still loading is not for the account that another page opens meanwhile', async () => {
  await signIn('harbor-7', wifOfSeed('harbor-7ownerquiet-lantern-19'), onScreen)
  instead.set('/api/fund/buy', () => ({ code: '6' }))
  await readForPage(at('/api/fund/buy'))
  loginOut()
  AccountActions.linkAccount('pebble-3')
  await sessionRenewed()
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('a payment asks for no login once the user has left its form', async () => {
  await signIn('harbor-7', wifOfSeed('harbor-7ownerquiet-lantern-19'), onScreen)
  instead.set('/api/fund/buy', () => ({ code: '6' }))
  const signal = { aborted: true }
  expect(await FetchUtil.get(at('/api/fund/buy'), {}, { signal })).toEqual({ kind: 'cancelled' })
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('a service that refuses every session does not start one login after the other', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  instead.set('/api/fund/buy', () => ({ code: '6' }))
  const buy = () => SecurityFetchUtils.post(at('/api/fund/buy'))
  expect(await buy()).toMatchObject({ kind: 'session' })
  expect(await buy()).toMatchObject({ kind: 'session' })
  await vi.waitFor(() => expect(notice()).toContain('服务拒绝了此请求'))
  expect(asked.filter(path => path === '/api/btsaccount/login')).toHaveLength(2)
})

test('after a login whose answer was lost, polls bring the next session without asking for a password', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  world.services.office.sessions.end('harbor-7')
  expect(await contacts()).toMatchObject({ kind: 'session' })
  instead.set('/api/btsaccount/login', () => Promise.reject(new TypeError('Failed to fetch')))
  await unlock('quiet-lantern-19')
  expect(session()).toEqual({ ...loggedIn, hasToken: false })

  instead.clear()
  await vi.waitFor(async () => {
    await resumeSession()
    expect(session()).toEqual(loggedIn)
  })
  expect(await contacts()).toMatchObject({ kind: 'done' })

  WalletUnlockActions.lock()
  SessionStore.set(undefined)
  await resumeSession()
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('what the user starts while a poll brings the next session still asks for the code that the poll does not', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  SessionStore.set(undefined)
  const answerLate = holdReply('/api/btsaccount/loginCheck')
  const resumed = resumeSession()
  await vi.waitFor(() => expect(asked.at(-1)).toBe('/api/btsaccount/loginCheck'))
  instead.set('/api/fund/list', () => ({ code: '6' }))
  const started = FetchUtil.get(at('/api/fund/list'))
  await vi.waitFor(() => expect(asked.at(-1)).toBe('/api/fund/list'))
  answerLate({ code: '1', data: false })
  await resumed
  await vi.waitFor(() => expect(question()).toBeDefined())
  question()?.answer()
  expect(await started).toMatchObject({ kind: 'session' })
})

test('an operation that calls every session ended asks for one password, and then counts as refused', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  instead.set('/api/fund/buy', () => ({ code: '7' }))
  const buy = () => SecurityFetchUtils.post(at('/api/fund/buy'))
  const purchase = buy()
  await unlock('quiet-lantern-19')
  expect(await purchase).toMatchObject({ kind: 'session' })
  await vi.waitFor(() => expect(notice()).toContain('服务拒绝了此请求'))
  expect(await buy()).toMatchObject({ kind: 'session' })
  expect(WalletUnlockStore.getState().need).toBeUndefined()
  expect(session()).toEqual(loggedIn)
})

test('late replies to a login that something else has ended change nothing', async () => {
  const keys = await startAs('harbor-7')
  const payment = requestUnlock(keys)
  const answerLate = holdReply('/api/btsaccount/loginCheck')
  const dialog = new AbortController()
  const dismissed = unlock('quiet-lantern-19', dialog.signal)
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  WalletUnlockActions.cancel()
  dialog.abort()
  expect(await payment).toBe(false)

  const screen = new AbortController()
  const left = signIn('marble-21', 'silver-anchor-44', screen.signal)
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  screen.abort()
  const next = requestUnlock(keys)
  answerLate({ code: '1', data: false })
  await dismissed
  expect(await left).toBe('abandoned')
  expect(question()).toBeUndefined()
  expect(session()).toEqual({ currentAccount: 'harbor-7', hasToken: false, isOpen: false })
  expect(WalletUnlockStore.getState().need).toBe(keys)
  WalletUnlockActions.cancel()
  expect(await next).toBe(false)
})

test('closing the code dialog logs out, but not the owner of a local wallet with the keys', async () => {
  const payment = requestUnlock(await startAs('marble-21'))
  const opening = unlock('silver-anchor-44')
  await vi.waitFor(() => expect(question()).toBeDefined())
  question()?.answer()
  await opening
  expect(await payment).toBe(false)
  expect(session()).toEqual(loggedOut)

  const keys = { 'marble-21activesilver-anchor-44': ['marble-21'] }
  const wishes = { version: 2, password: 'wallet password', brainKey: 'anchor bottle candle', keys } as const
  await writeStoredWallet(storedWallet({ ...wishes, chainId }))
  await openWallet(chainId)
  instead.set('/api/fund/list', () => ({ code: '6' }))
  for (const password of ['wallet password', 'silver-anchor-44']) {
    SessionStore.decline(undefined)
    const next = requestUnlock(await startAs('marble-21'))
    const again = unlock(password)
    await vi.waitFor(() => expect(question()).toBeDefined())
    question()?.answer()
    await again
    expect(await next).toBe(true)
    expect(session()).toEqual({ currentAccount: 'marble-21', hasToken: false, isOpen: true })
    // A refused request of a page does not ask for the code again; one of the user does.
    expect(await renewSession(undefined, false)).toBe(false)
    const request = FetchUtil.get(at('/api/fund/list'))
    await vi.waitFor(() => expect(question()).toBeDefined())
    question()?.answer()
    await request
    WalletUnlockActions.lock()
  }
})

test.each([
  [
    'a request of the user',
    () => FetchUtil.get(at('/api/btsaccount/getbtsAccount'), { btsAccount: 'harbor-7' }),
    { kind: 'done' },
  ],
  ['"Unlock"', () => readForUser({ outcome: { kind: 'session', isOver: false }, reload: contacts }), undefined],
])('%s asks for the memo key of an account that was opened with another key; pages do not', async (_, tap, answer) => {
  const need = () => WalletUnlockStore.getState().need
  expect(await signIn('harbor-7', wifOfSeed('harbor-7ownerquiet-lantern-19'), onScreen)).toBe('open')
  const declined = tap()
  await vi.waitFor(() => expect(need()).toBeDefined())
  WalletUnlockActions.cancel()
  await declined
  // As after a refused request of a page.
  expect(await renewSession(undefined, false)).toBe(false)
  expect(need()).toBeUndefined()

  const wanted = Promise.all([tap(), tap()])
  await unlock('quiet-lantern-19')
  expect(await wanted).toMatchObject([answer, answer])
  expect(session()).toEqual(loggedIn)
})

test('an operation that refuses the session of a memo key asks for no second password, and counts as refused', async () => {
  await signIn('harbor-7', wifOfSeed('harbor-7ownerquiet-lantern-19'), onScreen)
  instead.set('/api/fund/list', () => ({ code: '7' }))
  const read = () => FetchUtil.get(at('/api/fund/list'))
  const first = read()
  await unlock('quiet-lantern-19')
  expect(await first).toMatchObject({ kind: 'session' })
  expect(await read()).toMatchObject({ kind: 'session' })
  expect(WalletUnlockStore.getState().need).toBeUndefined()
  expect(session()).toEqual(loggedIn)
})

test('the user is told if the account has no memo key, without which there is no session', async () => {
  const new_options = emptyOptions('BTS1111111111111111111111111111111114T1Anm')
  actAs(world.chain, 'harbor-7', 'account_update', { account: '1.2.1124470', new_options })
  world.chain.makeBlock()
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  readForUser({ outcome: { kind: 'session', isOver: false }, reload: contacts })
  await vi.waitFor(() => expect(notice()).toContain('harbor-7 的备注密钥'))
})

test('the password of the open wallet logs in to an account whose keys it has, and to no other', async () => {
  const keys = { 'harbor-7activequiet-lantern-19': [] }
  const wishes = { version: 2, password: 'wallet password', brainKey: 'words', name: 'other', keys } as const
  const { wallet, private_keys } = storedWallet({ ...wishes, chainId })
  await openWallet(chainId)
  await restoreWallet('other', { wallet: [{ ...wallet }], private_keys })
  expect(await signIn('pebble-3', 'wallet password', onScreen)).toBe('wrongPassword')
  // As right after a start.
  await closeWallet()
  const waiting = vi.spyOn(WalletDb, 'listen')
  const login = signIn('harbor-7', 'wallet password', onScreen)
  await vi.waitFor(() => expect(waiting).toHaveBeenCalled())
  await openWallet(chainId)
  expect(await login).toBe('open')
  expect(session()).toEqual(loggedIn)
  // The account came from the wallet, and leaves with it.
  expect(AccountStore.getState().passwordAccount).toBeUndefined()
})

test('a login ends what a closed code dialog has declined', async () => {
  AccountActions.linkAccount('harbor-7')
  SessionStore.decline('harbor-7')
  expect(await signIn('harbor-7', 'quiet-lantern-19', onScreen)).toBe('open')
  world.services.office.sessions.end('harbor-7')
  expect(await contacts()).toEqual({ kind: 'session', isOver: true })
  await unlock('quiet-lantern-19')
  expect(session()).toEqual(loggedIn)
})

test('unclean input and a dismissed prompt send nothing', async () => {
  await startAs('harbor-7')
  expect(await FetchUtil.get(at('/api/records', 'a<b'))).toEqual({ kind: 'cancelled' })
  expect(notice()).toContain('不允许的字符')
  const purchase = SecurityFetchUtils.post(at('/api/fund/buy'), { amount: 5 })
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBeDefined())
  WalletUnlockActions.cancel()
  expect(await purchase).toEqual({ kind: 'cancelled' })
  expect(asked).toEqual([])
})

test('a notice says that a request without an answer may have taken effect', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', onScreen)
  instead.set('/api/fund/buy', () => Promise.reject(new TypeError('Failed to fetch')))
  const outcome = await SecurityFetchUtils.post(at('/api/fund/buy'), { amount: 5 })
  expect(outcome).toMatchObject({ kind: 'failed', error: { message: expect.stringContaining('是否已经生效') } })
})

test('a refusal shows with its formatting, and without tags where it is a text', async () => {
  instead.set('/api/fund/list', () => ({ code: '5', msg: 'At least <b>10</b>' }))
  expect(await FetchUtil.get(at('/api/fund/list'))).toMatchObject({ kind: 'refused', code: '5', msg: 'At least 10' })
  expect(notice()).toEqual({ html: 'At least <b>10</b>' })
})
