import { spawn } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findBrowser, missingBrowser } from './findBrowser.ts'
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
const TEST_DIST = join(reports, 'dist')
/** The failed steps, each with what it has written to stderr, for the end: its output can stand hundreds of lines above. */
const failures: string[] = []
let passed = 0
let failed = 0
let passedSoFar = 0

// Vite has set NODE_ENV to run this script. In that mode the build would be too large.
const { NODE_ENV: _mode, ...environment } = process.env

/** Both test runners print such a dot for each test that has passed. */
const countDots = (output: string) => {
  passedSoFar += output.split('·').length - 1
}

/** Runs a command and returns whether it succeeded. Prints its output only if it fails, in one piece: commands run in parallel. */
function step(
  title: string,
  command: string,
  settings: Readonly<Record<string, string>> = {},
  onOutput?: (output: string) => void,
): Promise<boolean> {
  const start = Date.now()
  const child = spawn(command, { shell: true, env: { ...environment, TEST_DIST, ...settings } })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text: string) => {
      output += text
      onOutput?.(text)
    })
  }
  let errors = ''
  child.stderr.on('data', (text: string) => {
    errors += text
  })
  return new Promise(resolve => {
    child.on('close', (status, signal) => {
      console.log(`── ${title}, ${((Date.now() - start) / 1000).toFixed(1)} s`)
      if (status !== 0) {
        console.log(output)
        failures.push(`${title} (${signal ?? `exit code ${status}`})\n${errors}`)
      }
      resolve(status === 0)
    })
  })
}

/** Adds the results of a run. A failed run counts as one failure at least: reports leave out files that fail to load. */
function count(succeeded: boolean, passedTests: number, failedTests: number): void {
  passed += passedTests
  failed += succeeded ? failedTests : Math.max(failedTests, 1)
}

async function checkCode(): Promise<void> {
  await step('Format and lint', 'biome check')
  await step('Layers', 'node scripts/run.mjs layers')
  await step('Table of screens', 'node scripts/run.mjs screens')
  await step('Types', 'tsc && tsc -p src')
  await step('Unused code', 'knip')
  await step('Code that only tests use', 'knip --production --config knip.pages.jsonc')
}

async function testUnits(): Promise<void> {
  const succeeded = await step(
    'Unit tests',
    // Tests provoke errors, which the app logs: only what failed tests have logged matters.
    `vitest run --silent=passed-only --reporter=dot --reporter=json --outputFile.json="${unitFile}"`,
    {},
    countDots,
  )
  const report: UnitReport = read(unitFile) ?? { numPassedTests: 0, numFailedTests: 0 }
  count(succeeded, report.numPassedTests, report.numFailedTests)
}

async function testInBrowser(): Promise<void> {
  if (!(findBrowser() ?? installBrowser())) {
    const reason = missingBrowser()
    console.error(`\n${reason}`)
    failures.push(`Browser tests\n${reason}`)
    count(false, 0, 0)
    return
  }
  const settings = { PLAYWRIGHT_JSON_OUTPUT_FILE: browserFile }
  const succeeded = await step('Browser tests', 'playwright test --reporter=dot,json', settings, countDots)
  const { stats }: BrowserReport = read(browserFile) ?? { stats: { expected: 0, flaky: 0, unexpected: 0 } }
  count(succeeded, stats.expected + stats.flaky, stats.unexpected)
}

async function testBuild(): Promise<void> {
  if (!(await step('Production build', 'vite build --mode sandbox'))) return count(false, 0, 0)
  await Promise.all([step('Size', 'npm run --silent size'), testInBrowser()])
}

function read(file: string) {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined
}

mkdirSync(reports, { recursive: true })
console.log('The steps run side by side. Each shows its output if it fails.')
console.log('The unit tests and the browser tests end last, after some minutes.')
const progress = setInterval(() => console.log(`   ${passedSoFar} tests have passed so far`), 30_000)
await Promise.all([checkCode().then(testUnits), testBuild()])
clearInterval(progress)
rmSync(reports, { recursive: true })

for (const failure of failures) console.error(`\nFailed: ${failure}`)
if (failures.length > 0) process.exitCode = 1
console.log(`\n${passed} passed, ${failed} failed`)
