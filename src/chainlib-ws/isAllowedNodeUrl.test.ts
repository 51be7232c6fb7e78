import { afterEach, expect, test, vi } from 'vitest'
import { isAllowedNodeUrl } from './isAllowedNodeUrl'

afterEach(() => {
  vi.unstubAllGlobals()
})

test.each([
  ['https://app.example/', 'wss://node.example/ws', true],
  ['https://app.example/', 'ws://node.example/ws', false],
  ['https://app.example/', 'ws://localhost:8090', false],
  ['https://app.example/', 'ws://app.example/?next=wss://', false],
  ['http://192.168.1.5:5173/', 'wss://node.example/ws', true],
  ['http://192.168.1.5:5173/', 'ws://192.168.1.5:5173/ws/1', true],
  ['http://192.168.1.5:5173/', 'ws://127.0.0.1:8090', true],
  ['http://192.168.1.5:5173/', 'ws://[::1]:8090', true],
  ['http://192.168.1.5:5173/', 'ws://node.example/ws', false],
  ['http://192.168.1.5:5173/', 'ws://localhost@node.example/', false],
  ['http://192.168.1.5:5173/', 'ws://127.0.0.1.node.example/', false],
  ['http://192.168.1.5:5173/', 'ws://', false],
  ['file:///app/index.html', 'ws://localhost:8090', true],
  ['file:///app/index.html', 'ws://node.example', false],
])('from %s to %s: %s', (page, node, allowed) => {
  vi.stubGlobal('location', new URL(page))
  expect(isAllowedNodeUrl(node)).toBe(allowed)
})

test('without a page any address is allowed', () => {
  expect(isAllowedNodeUrl('ws://node.example')).toBe(true)
})
