import { expect, it, vi } from 'vitest'
import { AccountLogin } from './AccountLogin'
import { PrivateKey } from './ecc'

const password = 'quiet-lantern-19'
const active = PrivateKey.fromSeed(`harbor-7active${password}`).toPublicKey().toString()
const auths = { active: [[active, 1] as const], owner: [['GPH-other', 1] as const] }

function signers(login: AccountLogin): string[] {
  const found: string[] = []
  login.signTransaction({ add_signer: (_, public_key) => found.push(public_key) })
  return found
}

it('signs with the keys derived from name, role and password', () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  const login = new AccountLogin()
  expect(login.get('loggedIn')).toBe('')
  expect(login.checkKeys({ accountName: 'harbor-7', password, auths })).toBe(true)
  expect(login.get('name')).toBe('harbor-7')
  expect(signers(login)).toEqual([active])
  login.setRoles(['memo'])
  expect(() => signers(login)).toThrow('You do not have any private keys to sign this transaction')
})

it.each([
  ['finds no key', { accountName: 'harbor-8', password, auths }, undefined],
  ['has too short a password', { accountName: 'harbor-7', password: 'short', auths }, 'at least 12 characters'],
  ['has no password', { accountName: 'harbor-7', password: '', auths }, 'checkKeys: Missing inputs'],
])('forgets the previous keys when a check %s', (_, credentials, message) => {
  const login = new AccountLogin()
  login.checkKeys({ accountName: 'harbor-7', password, auths })
  if (message) expect(() => login.checkKeys(credentials)).toThrow(message)
  else expect(login.checkKeys(credentials)).toBe(false)
  expect(login.get('name')).toBe('')
  expect(() => signers(login)).toThrow('You do not have any private keys')
})

it('generates the keys of the given roles', () => {
  const login = new AccountLogin()
  expect(Object.keys(login.generateKeys('harbor-7', password).pubKeys)).toEqual(['active', 'owner', 'memo'])
  expect(login.generateKeys('harbor-7', `${password} `, ['active'], 'BTS').pubKeys).toEqual({
    active: active.replace('GPH', 'BTS'),
  })
  expect(login.generateKeys('harbor-7', password, [])).toEqual({ privKeys: {}, pubKeys: {} })
})
