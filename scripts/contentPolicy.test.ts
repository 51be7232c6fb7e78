import { expect, test } from 'vitest'
import { contentPolicy } from './contentPolicy.ts'

test('without settings the page can only connect to its own origin', () => {
  const policy = contentPolicy({ VITE_SERVICE_ROOT: '/gateway', VITE_TEST_PREFIX: 'TEST.' })
  expect(policy).toContain("script-src 'self' 'wasm-unsafe-eval'; ")
  expect(policy).toContain("connect-src 'self'; ")
  expect(policy).toContain("frame-src 'self'; ")
})

test('the addresses of a build are allowed, each origin once, and only services and chat as frames', () => {
  const policy = contentPolicy({
    VITE_SERVICE_ROOT: 'https://maker.example/gateway',
    VITE_WEB_SITE: 'https://maker.example',
    VITE_NODES: 'wss://one.example/ws, wss://two.example:8090',
    VITE_SUPPORT_CHAT: 'https://chat.example/widget?key=1',
  })
  expect(policy).toContain("connect-src 'self' https://maker.example wss://one.example wss://two.example:8090; ")
  expect(policy).toContain("img-src 'self' data: blob: https://maker.example; ")
  expect(policy).toContain('frame-src https://maker.example https://chat.example; ')
})
