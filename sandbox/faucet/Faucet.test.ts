import { beforeEach, expect, test } from 'vitest'
import { accountBy } from '../chain/lookups.ts'
import { keyOfSeed } from '../chain/signatures.ts'
import { World } from '../world.ts'

let world: World
beforeEach(() => {
  world = new World('faucet')
  return () => world.end()
})

function ask(changes: object, language = 'en') {
  const key = keyOfSeed('a phone')
  const account = { name: 'fern-5', owner_key: key, active_key: key, memo_key: key, refcode: null, ...changes }
  const body = JSON.stringify({ account })
  const headers = { 'accept-language': language }
  return world.faucet.answer({ method: 'POST', path: '/api/v1/accounts', query: {}, headers, body })?.body
}

test('a new account is on the chain at once', () => {
  expect(ask({ referrer: 'zorb-main' })).toMatchObject({ account: { name: 'fern-5' } })
  expect(accountBy(world.chain.objects, 'fern-5')).toMatchObject({ referrer: '1.2.1066088' })
})

test('refuses in the language of the request', () => {
  expect(ask({ name: 'harbor-7' }, 'zh-CN')).toEqual({ error: { base: ['账户名“harbor-7”已被注册'] } })
})

test.each([
  [{ name: 'harbor-7' }, 'is taken'],
  [{ name: '7-harbor' }, 'not an account name'],
  [{ name: 'willow' }, 'names with a digit'],
  [{ active_key: 'BTS5' }, 'active'],
  [{ owner_key: null }, 'owner_key must be a text'],
])('refuses %o: %s', (changes, reason) => {
  expect(ask(changes)).toEqual({ error: { base: [expect.stringContaining(reason)] } })
})
