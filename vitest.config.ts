import { defineConfig } from 'vitest/config'

// Tests wait for states, so that a long timeout costs nothing. A busy machine needs it.
const waitMs = 15_000

// A time zone that neither the chain nor the services use, with summer time. Threads cannot set their own.
process.env['TZ'] = 'America/New_York'

// With it, Node sends requests to the tests' own servers through the shell's proxy too.
delete process.env['NODE_USE_ENV_PROXY']

// Tests know the sandbox alone, also where the shell or `.env.local` names real services.
for (const name of Object.keys(process.env)) if (name.startsWith('VITE_')) delete process.env[name]

export default defineConfig({
  resolve: { tsconfigPaths: true },
  envPrefix: [],
  test: {
    include: ['{src,sandbox,scripts}/**/*.test.{ts,tsx}'],
    // They take a tenth less processor time than processes.
    pool: 'threads',
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: waitMs } },
    provide: { waitMs },
    setupFiles: ['src/testing/longWaits.ts', 'src/testing/noLateMessages.ts', 'src/testing/withoutPageGlobals.ts'],
    benchmark: { include: ['bench/**/*.bench.ts'] },
  },
})
