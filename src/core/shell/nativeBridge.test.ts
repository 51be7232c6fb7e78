import { afterEach, expect, test, vi } from 'vitest'
import { type NativeBridge, setupNativeBridge } from './nativeBridge'

const bridge: NativeBridge = { registerHandler: vi.fn(), callHandler: vi.fn() }

afterEach(() => {
  globalThis.NativeBridge = undefined
  globalThis.bridgeCallbackQueue = undefined
})

test('calls back at once if there is a bridge', () => {
  globalThis.NativeBridge = bridge
  const callback = vi.fn()
  setupNativeBridge(callback)
  expect(callback).toHaveBeenCalledExactlyOnceWith(bridge)
  expect(globalThis.bridgeCallbackQueue).toBeUndefined()
})

test('queues callbacks until the shell has created the bridge', () => {
  const callbacks = [vi.fn(), vi.fn(), vi.fn()]
  for (const callback of callbacks) setupNativeBridge(callback)
  expect(globalThis.bridgeCallbackQueue).toEqual(callbacks)
  for (const callback of callbacks) expect(callback).not.toHaveBeenCalled()
})
