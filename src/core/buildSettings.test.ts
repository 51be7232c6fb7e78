import { expect, test } from 'vitest'
import { missingPeers, readBuildSettings } from './buildSettings'

const key = 'BTS6k9BL5hbhjwrvEJXkw9EjXBcQ1dD9ZsAzQmXzxdTc9uyN8Wdco'
const real = { VITE_SERVICE_ROOT: 'https://maker.example/gateway', VITE_SERVICE_MEMO_KEY: key }

test('a build takes its own settings from the environment, and no other variable', () => {
  expect(readBuildSettings({ ...real, VITE_NODES_TOKEN: 'secret', VITE_HOOK: 'https://secret.example' })).toEqual(real)
})

test.each([
  ['VITE_SERVICE_ROOT', 'https://maker.example'],
  ['VITE_WEB_SITE', 'https://maker.example'],
  ['VITE_NODES', 'wss://node.example'],
])('a build with %s needs the key of its services', (name, address) => {
  expect(() => readBuildSettings({ [name]: address, VITE_SERVICE_MEMO_KEY: '' })).toThrow(
    'VITE_SERVICE_MEMO_KEY is missing',
  )
  expect(readBuildSettings({})).toEqual({})
})

test.each([
  ['VITE_SERVICE_MEMO_KEY', 'hello'],
  ['VITE_NODES', 'wss://node.example/ws, node.example/ws'],
  ['VITE_PRICE_STREAM', 'https://exchange.example/stream'],
  ['VITE_FAUCET', 'faucet.example'],
  ['VITE_MOBILE_SITE', 'https://maker.example/wallet/'],
  ['VITE_SERVICE_UTC_OFFSET', '8'],
])('a build refuses %s="%s"', (name, value) => {
  expect(() => readBuildSettings({ ...real, [name]: value })).toThrow(`${name} has a value that cannot work`)
})

test("a node can be left out, or lie on the page's own origin, and an address can hold a comma", () => {
  const settings = { VITE_NODES: '\n/ws/1, , /ws/3', VITE_SUPPORT_CHAT: 'https://chat.example/?topics=wallet,card' }
  expect(readBuildSettings(settings)).toEqual(settings)
})

test('only a build for real services lacks peers', () => {
  expect(missingPeers({})).toEqual([])
  expect(missingPeers({ ...real, VITE_NODES: 'wss://node.example', VITE_WEB_SITE: 'https://maker.example' })).toEqual([
    'VITE_PARTNER_ROOT',
    'VITE_FAUCET',
    'VITE_PRICE_QUOTES',
    'VITE_PRICE_STREAM',
  ])
})
