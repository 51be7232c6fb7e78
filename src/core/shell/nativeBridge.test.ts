import { afterEach, expect, test, vi } from 'vitest'
import { type NativeBridge, setupNativeBridge } from './nativeBridge'

const bridge: NativeBridge = { registerHandler: vi.fn(), callHandler: vi.fn() }

afterEach(() => {
  globalThis.NativeBridge = undefined
  globalThis.bridgeCallbackQueue = undefined
})

test('a bridge that is there is handed over at once', () => {
  globalThis.NativeBridge = bridge
  const callback = vi.fn()
  setupNativeBridge(callback)
  expect(callback).toHaveBeenCalledExactlyOnceWith(bridge)
  expect(globalThis.bridgeCallbackQueue).toBeUndefined()
})

test('before that, callbacks wait for the shell in the order of their calls', () => {
  const callbacks = [vi.fn(), vi.fn(), vi.fn()]
  for (const callback of callbacks) setupNativeBridge(callback)
  expect(globalThis.bridgeCallbackQueue).toEqual(callbacks)
  for (const callback of callbacks) expect(callback).not.toHaveBeenCalled()
})
