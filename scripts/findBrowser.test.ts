import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { missingBrowser } from './findBrowser.ts'

/** Windows runs no shell scripts, and browsers lack no libraries there. */
const testOnUnix = test.skipIf(process.platform === 'win32')

testOnUnix('a browser that lacks a system library is named with it, and with the command that installs it', () => {
  const folder = mkdtempSync(join(tmpdir(), 'browser-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const browser = join(folder, 'chrome')
  expect(missingBrowser([browser])).toContain('No Chromium was found')
  writeFileSync(browser, '#!/bin/sh\necho "cannot open libnspr4.so" >&2\nexit 127\n', { mode: 0o755 })
  const message = missingBrowser([browser])
  for (const part of [browser, 'cannot open libnspr4.so', 'npx playwright install-deps chromium']) {
    expect(message).toContain(part)
  }
})
