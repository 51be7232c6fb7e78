import { spawnSync } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findBrowser } from './findBrowser.ts'
import { installBrowser } from './installBrowser.ts'

interface UnitReport {
  readonly numPassedTests: number
  readonly numFailedTests: number
}

interface BrowserReport {
  readonly stats: { readonly expected: number; readonly flaky: number; readonly unexpected: number }
}

const reports = join(tmpdir(), `zorb-tessel-${process.pid}`)
const unitFile = join(reports, 'unit.json')
const browserFile = join(reports, 'browser.json')
const wrong: string[] = []
let passed = 0
let failed = 0

// The server that runs this script has set a mode. Each step has its own: a build made in another would be too large.
const { NODE_ENV: _mode, ...environment } = process.env

function step(title: string, command: string, settings: Readonly<Record<string, string>> = {}): boolean {
  console.log(`\n── ${title}`)
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit', env: { ...environment, ...settings } })
  if (status !== 0) wrong.push(title)
  return status === 0
}

/** A file that does not load counts no failure in its report: a run that went wrong has one at least. */
function count(fine: boolean, good: number, bad: number): void {
  passed += good
  failed += fine ? bad : Math.max(bad, 1)
}

function testUnits(): void {
  const fine = step('Unit tests', `vitest run --reporter=default --reporter=json --outputFile.json="${unitFile}"`)
  const report: UnitReport = read(unitFile) ?? { numPassedTests: 0, numFailedTests: 0 }
  count(fine, report.numPassedTests, report.numFailedTests)
}

function testInBrowser(): void {
  const browser = findBrowser() ?? installBrowser()
  if (!browser) {
    console.error('\nNo Chromium was found, and none could be installed. Install one, or name yours in CHROMIUM_PATH.')
    wrong.push('Browser tests')
    count(false, 0, 0)
    return
  }
  const settings = { CHROMIUM_PATH: browser, PLAYWRIGHT_JSON_OUTPUT_FILE: browserFile }
  const fine = step('Browser tests', 'playwright test --reporter=list,json', settings)
  const { stats }: BrowserReport = read(browserFile) ?? { stats: { expected: 0, flaky: 0, unexpected: 0 } }
  count(fine, stats.expected + stats.flaky, stats.unexpected)
}

function read(file: string) {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined
}

mkdirSync(reports, { recursive: true })
step('Format and lint', 'biome check')
step('Layers', 'node scripts/run.mjs layers')
step('Types', 'tsc && tsc -p src')
step('Unused code', 'knip')
testUnits()
const built = step('Production build', 'vite build')
if (built) {
  step('Size', 'npm run --silent size')
  testInBrowser()
} else count(false, 0, 0)
rmSync(reports, { recursive: true })

if (wrong.length > 0) {
  console.error(`\nNot in order: ${wrong.join(', ')}`)
  process.exitCode = 1
}
console.log(`\n${passed} passed, ${failed} failed`)
