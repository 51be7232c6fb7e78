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
  return process.env['CHROMIUM_PATH'] ?? [...onPath(names), ...places, chromium.executablePath()].find(starts)
}

/**
 * The browser for tests without a camera: Chromium's build without windows, where there is one, because tests take a
 * third less time in it. Playwright starts its own one if this is undefined.
 */
export function findHeadlessBrowser(): string | undefined {
  const shell = process.env['CHROMIUM_PATH'] ?? onPath(['chromium-headless-shell']).find(starts)
  return shell || starts(chromium.executablePath()) ? shell : findBrowser()
}

function onPath(files: readonly string[]): readonly string[] {
  const { PATH = '' } = process.env
  return PATH.split(delimiter).flatMap(folder => files.map(file => join(folder, file)))
}

function starts(path: string): boolean {
  return existsSync(path) && spawnSync(path, ['--version'], { stdio: 'ignore' }).status === 0
}
