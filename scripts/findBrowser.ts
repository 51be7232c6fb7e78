import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from '@playwright/test'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

/** A Chromium that starts: the one that CHROMIUM_PATH names, else one on the PATH or in its usual places. */
export function findBrowser(): string | undefined {
  return process.env['CHROMIUM_PATH'] ?? candidates().find(starts)
}

/** Says why `findBrowser` finds none, and what helps. Of several browsers that do not start it names the last. */
export function missingBrowser(paths = candidates()): string {
  const browser = paths.filter(path => existsSync(path)).at(-1)
  if (!browser) {
    return 'No Chromium was found, and none could be installed. Install one, or name yours in CHROMIUM_PATH.'
  }
  const { error, stderr } = spawnSync(browser, ['--version'], { encoding: 'utf8' })
  const reason = error?.message ?? stderr.trim()
  return `${browser} does not start:\n${reason}\nTo install missing system libraries: npx playwright install-deps chromium`
}

/**
 * The browser for tests without a camera: Chromium's build without windows, where there is one, because tests take a
 * third less time in it. Playwright starts its own one if this is undefined.
 */
export function findHeadlessBrowser(): string | undefined {
  const shell = process.env['CHROMIUM_PATH'] ?? onPath(['chromium-headless-shell']).find(starts)
  return shell || starts(chromium.executablePath()) ? shell : findBrowser()
}

/** Paths where a browser may be. The last is that of Playwright's own, which `npm test` installs. */
function candidates(): readonly string[] {
  return [...onPath(names), ...places, chromium.executablePath()]
}

function onPath(files: readonly string[]): readonly string[] {
  const { PATH = '' } = process.env
  return PATH.split(delimiter).flatMap(folder => files.map(file => join(folder, file)))
}

function starts(path: string): boolean {
  if (!existsSync(path)) return false
  // On Windows browsers ignore `--version`: a window would open, and `spawnSync` wait until the user closes it.
  return process.platform === 'win32' || spawnSync(path, ['--version'], { stdio: 'ignore' }).status === 0
}
