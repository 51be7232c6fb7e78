import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { findHeadlessBrowser } from './scripts/findBrowser.ts'

const executablePath = findHeadlessBrowser()
// Playwright reads the port off the server's first lines.
const { APP_PORT } = process.env

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // A test waits for more than half of its time. A percentage would also count the cores that this process may not use.
  workers: availableParallelism(),
  forbidOnly: true,
  // Tests wait for states, so that a long timeout costs nothing. A busy machine needs it.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  webServer: {
    command: 'node node_modules/vite/bin/vite.js preview --port 0 --bypass-lock',
    // The server names 127.0.0.1 in place of localhost where Node is set to prefer IPv4.
    wait: { stdout: /http:.+:(?<APP_PORT>\d+)/ },
  },
  use: {
    baseURL: `http://localhost:${APP_PORT}`,
    viewport: { width: 360, height: 640 },
    isMobile: true,
    hasTouch: true,
    screenshot: 'only-on-failure',
    // A test whose element never comes should not outlast all others.
    actionTimeout: 60_000,
    launchOptions: {
      ...(executablePath && { executablePath }),
      // Drawing in software through a process of its own doubles the time of a small test.
      args: ['--disable-gpu'],
    },
  },
})
