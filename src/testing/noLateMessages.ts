import { afterAll } from 'vitest'

// Drops what code logs after the last test of a file. Vitest sends each message to its main thread, and one that is still on its way
// when the file ends would fail the run, although all tests have passed.
afterAll(() => {
  for (const level of ['debug', 'error', 'info', 'log', 'warn'] as const) console[level] = () => {}
})
