import { spawnSync } from 'node:child_process'
import { findBrowser } from './findBrowser.ts'

/** Playwright's own Chromium, else Debian's where this user may install packages. */
export function installBrowser(): string | undefined {
  run('node', 'node_modules/@playwright/test/cli.js', 'install', 'chromium')
  const browser = findBrowser()
  if (browser || process.getuid?.() !== 0) return browser
  run('apt-get', 'update')
  // Tests measure texts: the fonts are as wide as those of phones, and know Chinese.
  const fonts = ['fonts-liberation', 'fonts-wqy-microhei']
  run('apt-get', 'install', '-y', '--no-install-recommends', 'chromium', 'chromium-headless-shell', ...fonts)
  return findBrowser()
}

function run(command: string, ...words: string[]): void {
  spawnSync(command, words, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
}
