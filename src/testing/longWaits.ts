import { inject, vi } from 'vitest'

declare module 'vitest' {
  interface ProvidedContext {
    /** How long a test waits for a state. */
    waitMs: number
  }
}

// Vitest has an option for the timeout of `expect.poll`, but none for these: they give up after a second.
const { waitFor, waitUntil } = vi
const byDefault = { timeout: inject('waitMs') }
vi.waitFor = (callback, options = byDefault) => waitFor(callback, options)
vi.waitUntil = (callback, options = byDefault) => waitUntil(callback, options)
