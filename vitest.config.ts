import { defineConfig } from 'vitest/config'

// Tests wait for states, so that a long timeout costs nothing. A busy machine needs it.
const waitMs = 15_000

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ['{src,sandbox,scripts}/**/*.test.{ts,tsx}'],
    // They take a tenth less processor time than processes.
    pool: 'threads',
    testTimeout: 60_000,
    expect: { poll: { timeout: waitMs } },
    provide: { waitMs },
    setupFiles: 'src/testing/longWaits.ts',
    benchmark: { include: ['bench/**/*.bench.ts'] },
  },
})
