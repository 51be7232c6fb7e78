import { expect, test } from 'vitest'
import { readBuildSettings } from './buildSettings'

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
