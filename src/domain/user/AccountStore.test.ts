import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'
import { AccountActions } from './AccountActions'
import { AccountStore } from './AccountStore'

const stored = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(stored))
beforeEach(() => AccountActions.forgetUser())

const state = () => AccountStore.getState()
const record = (name: string) => stored.get(`_vantrix_wallet__${name}`)

test('the next start knows the account and its session', async () => {
  AccountActions.linkAccount('harbor-7')
  AccountActions.setToken('session')
  expect(state()).toMatchObject({ currentAccount: 'harbor-7', token: 'session' })
  expect([record('currentAccount'), stored.get('account_name')]).toEqual(['"harbor-7"', 'harbor-7'])
  vi.resetModules()
  const restarted = await import('./AccountStore')
  expect(restarted.AccountStore.getState()).toMatchObject({ currentAccount: 'harbor-7', token: 'session' })
})

test('a record that is no text names no account', async () => {
  stored.set('_vantrix_wallet__currentAccount', '{"name":"harbor-7"}')
  vi.resetModules()
  const restarted = await import('./AccountStore')
  expect(restarted.AccountStore.getState().currentAccount).toBeUndefined()
})

test('a session ends with its account, and only then', () => {
  AccountActions.linkAccount('harbor-7')
  AccountActions.setToken('session')
  AccountActions.setCurrentAccount('harbor-7')
  expect(state().token).toBe('session')
  AccountActions.linkAccount('marble-21')
  expect(state().token).toBeUndefined()
  expect(record('token')).toBe('null')
})

test('a new account becomes the current one only where there is none', () => {
  AccountActions.addAccount('fern-5')
  AccountActions.addAccount('fern-6')
  expect(state().currentAccount).toBe('fern-5')
})

test('a name that no account can have is refused and changes nothing', () => {
  expect(() => AccountActions.linkAccount('7-harbor')).toThrow('Invalid account name: 7-harbor')
  expect(() => AccountActions.addAccount('ab')).toThrow('Invalid account name: ab')
  expect(state().currentAccount).toBeUndefined()
  AccountActions.linkAccount('ab')
  expect(state().currentAccount).toBe('ab')
})

test('without room in storage the user can log in, and no previous user comes back', () => {
  AccountActions.linkAccount('harbor-7')
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  vi.spyOn(console, 'warn').mockReturnValue()
  AccountActions.linkAccount('marble-21')
  expect(state().currentAccount).toBe('marble-21')
  expect([...stored]).toEqual([])
})
