import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ['{src,sandbox,scripts}/**/*.test.{ts,tsx}'],
    // They take a tenth less processor time than processes.
    pool: 'threads',
    // Tests wait for states, so that a long timeout costs nothing. A busy machine needs it.
    testTimeout: 60_000,
    expect: { poll: { timeout: 15_000 } },
    benchmark: { include: ['bench/**/*.bench.ts'] },
  },
})
