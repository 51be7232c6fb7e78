import { expect, test } from 'vitest'
import { missingPeers, readBuildSettings } from './buildSettings'

const real = { VITE_SERVICE_ROOT: 'https://maker.example/gateway', VITE_SERVICE_MEMO_KEY: 'BTS5nfW' }

test('a build takes its own settings from the environment, and no other variable', () => {
  expect(readBuildSettings({ ...real, VITE_NODES_TOKEN: 'secret', VITE_HOOK: 'https://secret.example' })).toEqual(real)
})

test.each(['VITE_SERVICE_ROOT', 'VITE_WEB_SITE'])('a build with %s needs the key of its services', name => {
  expect(() => readBuildSettings({ [name]: 'https://maker.example', VITE_SERVICE_MEMO_KEY: '' })).toThrow(
    'VITE_SERVICE_MEMO_KEY is missing',
  )
  expect(readBuildSettings({})).toEqual({})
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
