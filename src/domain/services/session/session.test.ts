import { loginOut } from '@domain/accounts/loginOut'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { requestUnlock, WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { memoryStorage } from '@testing/memoryStorage'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { NotificationStore } from '@ui/messages/NotificationStore'
import * as v from 'valibot'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { World } from '../../../../sandbox/world'
import type { Endpoint } from '../requests/Endpoint'
import { FetchUtil } from '../requests/FetchUtil'
import { SecurityFetchUtils } from '../requests/SecurityFetchUtils'
import { throughLogin } from '../requests/throughLogin'
import { codeRequests } from '../verification/codeRequests'
import { openSession } from './openSession'
import { openWith } from './openWith'
import { SessionStore } from './SessionStore'
import { signIn } from './signIn'

const stored = new Map<string, string>()
let world: World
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

beforeEach(async () => {
  world = await joinWorld('session')
  instead = new Map()
  vi.stubGlobal('fetch', fetchFromWorld)
  vi.stubGlobal('navigator', { userAgent: '' })
  vi.stubGlobal('localStorage', memoryStorage(stored))
  loginOut()
  asked = []
})
afterEach(async () => {
  await leaveWorld(world)
})

const noCode = () => Promise.reject(new Error('No code is wanted here.'))
const current = new AbortController().signal
/** An operation whose data do not matter here. */
const at = (...path: [string, ...string[]]): Endpoint<unknown> => ({ path, data: v.unknown() })
const contacts = () => FetchUtil.get(at('/api/btsaccount/getbtsAccount'), { btsAccount: 'harbor-7' })
const session = () => {
  const { currentAccount, token } = AccountStore.getState()
  return { currentAccount, hasToken: token !== undefined, isOpen: keyring.isOpen('account') }
}
const loggedOut = { currentAccount: undefined, hasToken: false, isOpen: false }
const loggedIn = { currentAccount: 'harbor-7', hasToken: true, isOpen: true }
const notice = () => NotificationStore.getState().notification?.message

/** Locked, as after a start, with an account but no session. */
function startAs(account: string): void {
  AccountActions.linkAccount(account)
}

test('a password opens the wallet and a session, and answers who waits', async () => {
  const waiting = requestUnlock()
  expect(await signIn('harbor-7', 'wrong-lantern-19', noCode)).toBe('wrongPassword')
  expect(session()).toEqual(loggedOut)
  expect(await signIn('harbor-7', 'quiet-lantern-19', noCode)).toBe('open')
  expect(session()).toEqual(loggedIn)
  expect(await waiting).toBe(true)
  expect(await contacts()).toMatchObject({ kind: 'ok', data: { userMobile: '+8613800427741' } })
  const parameters = { btsAccount: 'harbor-7', realName: '陈 晓' }
  expect(await SecurityFetchUtils.post(at('/api/btsaccount/loginCheck'), parameters)).toMatchObject({ kind: 'ok' })
})

test('a code opens the session where the services want one; whoever gives up is logged out', async () => {
  expect(await signIn('marble-21', 'silver-anchor-44', async () => undefined)).toBe('abandoned')
  expect(session()).toEqual(loggedOut)
  expect([...stored.keys()]).toEqual([])

  const proveEmail = async () => {
    const { send, verify } = codeRequests('17')
    const contact = { receiverType: 'email', receiver: 'marble@quarry.example' } as const
    await send(contact)
    const outcome = await verify(contact, world.services.office.codes.inbox.at(-1)?.code ?? '')
    return outcome.kind === 'ok' ? outcome.data : undefined
  }
  expect(await signIn('marble-21', 'silver-anchor-44', proveEmail)).toBe('open')
  expect(session()).toEqual({ ...loggedIn, currentAccount: 'marble-21' })
})

test.each([
  ['/api/btsaccount/loginCheck', { code: '0', msg: 'Closed today' }, 'Closed today'],
  ['/api/btsaccount/loginCheck', { code: '2', msg: 'Not in your country' }, 'Not in your country'],
  ['/api/btsaccount/loginCheck', { code: '7', msg: 'Old session' }, '服务拒绝了此请求'],
  ['/api/btsaccount/login', { code: '0', msg: 'No more logins' }, 'No more logins'],
  ['/api/btsaccount/login', { code: '1', data: { data: 'ff00', nonce: '1' } }, '无法读取服务器返回的凭证'],
])('%s answers %j: nobody is logged in', async (path, reply, reason) => {
  instead.set(path, () => reply)
  await expect(signIn('harbor-7', 'quiet-lantern-19', noCode)).rejects.toThrow(reason)
  expect(session()).toEqual(loggedOut)

  startAs('harbor-7')
  const waiting = requestUnlock()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  await expect(openWith('quiet-lantern-19', noCode, current)).rejects.toThrow(reason)
  expect(session()).toEqual({ currentAccount: 'harbor-7', hasToken: false, isOpen: false })
  instead.clear()
  await openWith('quiet-lantern-19', noCode, current)
  expect(await waiting).toBe(true)
  expect(session()).toEqual(loggedIn)
})

test('without the services the wallet works on the chain, and their next wish for a login is heard', async () => {
  instead.set('/api/btsaccount/loginCheck', () => Promise.reject(new TypeError('Failed to fetch')))
  expect(await signIn('harbor-7', 'quiet-lantern-19', noCode)).toBe('open')
  expect(session()).toEqual({ ...loggedIn, hasToken: false })
  expect(notice()).toContain('暂时无法连接服务')
  expect(SessionStore.take()).toBe(false)
  expect(await contacts()).toEqual({ kind: 'session', isOver: false })
  expect(SessionStore.take()).toBe(true)
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('an ended session locks the wallet and asks once; answers to the old one come too late to do that', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', noCode)
  let answerLate = (_: unknown) => {}
  instead.set('/api/late', () => new Promise(resolve => (answerLate = resolve)))
  const late = FetchUtil.get(at('/api/late'))

  world.services.office.sessions.end('harbor-7')
  expect(await Promise.all([contacts(), contacts()])).toEqual(Array(2).fill({ kind: 'session', isOver: true }))
  expect(session()).toEqual({ currentAccount: 'harbor-7', hasToken: false, isOpen: false })
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  await openWith('quiet-lantern-19', noCode, current)
  expect(session()).toEqual(loggedIn)

  answerLate({ code: '7' })
  expect(await late).toEqual({ kind: 'session', isOver: true })
  expect(session()).toEqual(loggedIn)
  expect(WalletUnlockStore.getState().need).toBeUndefined()
})

test('what the user has begun goes on after a login that the services want', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', noCode)
  const post = throughLogin(SecurityFetchUtils.post)
  const answers = [{ code: '7' }, { code: '6' }]
  instead.set('/api/fund/buy', () => answers.shift() ?? { code: '1' })
  const locked = post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  await openWith('quiet-lantern-19', noCode, current)
  expect(await locked).toMatchObject({ kind: 'session' })

  AccountActions.setToken(undefined)
  answers.push({ code: '6' })
  const open = post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(SessionStore.getState().isWanted).toBe(true))
  SessionStore.take()
  await openSession(noCode)
  expect(await open).toMatchObject({ kind: 'ok' })

  answers.push({ code: '7' })
  const given = post(at('/api/fund/buy'))
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  WalletUnlockActions.cancel()
  expect(await given).toMatchObject({ kind: 'session' })
  expect(asked.filter(path => path === '/api/fund/buy')).toHaveLength(5)
})

test('what a dismissed dialog still waited for changes nothing', async () => {
  startAs('harbor-7')
  const waiting = requestUnlock()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  let answerLate = (_: unknown) => {}
  instead.set('/api/btsaccount/loginCheck', () => new Promise(resolve => (answerLate = resolve)))
  const dialog = new AbortController()
  const opening = openWith('quiet-lantern-19', noCode, dialog.signal)
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  WalletUnlockActions.cancel()
  dialog.abort()
  expect(await waiting).toBe(false)

  const next = requestUnlock()
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  answerLate({ code: '1', data: true })
  await expect(opening).rejects.toThrow()
  expect(WalletUnlockStore.getState().need).toBe('account')
  expect(session()).toEqual({ currentAccount: 'harbor-7', hasToken: false, isOpen: false })
  WalletUnlockActions.cancel()
  expect(await next).toBe(false)
})

test('unclean input and a dismissed prompt send nothing', async () => {
  startAs('harbor-7')
  expect(await FetchUtil.get(at('/api/records', 'a<b'))).toEqual({ kind: 'cancelled' })
  expect(notice()).toContain('不允许的字符')
  const purchase = SecurityFetchUtils.post(at('/api/fund/buy'), { amount: 5 })
  await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('account'))
  WalletUnlockActions.cancel()
  expect(await purchase).toEqual({ kind: 'cancelled' })
  expect(asked).toEqual([])
})

test('when no answer comes to a request that may have been carried out, the user hears so', async () => {
  await signIn('harbor-7', 'quiet-lantern-19', noCode)
  instead.set('/api/fund/buy', () => Promise.reject(new TypeError('Failed to fetch')))
  const outcome = await SecurityFetchUtils.post(at('/api/fund/buy'), { amount: 5 })
  expect(outcome).toMatchObject({ kind: 'failed', error: { message: expect.stringContaining('是否已经生效') } })
})

test('what the services refuse is shown as they wrote it', async () => {
  instead.set('/api/fund/list', () => ({ code: '5', msg: 'a<b>c' }))
  expect(await FetchUtil.get(at('/api/fund/list'))).toMatchObject({ kind: 'refused', code: '5', msg: 'a<b>c' })
  expect(notice()).toBe('a&lt;b&gt;c')
})
