import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { Manifest } from 'vite'

const LIMIT_KB = 170
const { TEST_DIST = 'dist' } = process.env

/** The screen of "/". It is a part of the start file, unless the router loads it by itself. */
const HOME = 'src/screens/home/Home.tsx'

const manifest: Manifest = JSON.parse(readFileSync(`${TEST_DIST}/.vite/manifest.json`, 'utf8'))

// Otherwise a file that was moved would make the start look smaller.
const isInStartFile = /^import .* from '@screens\/home\/Home'$/m.test(readFileSync('src/app/routes.tsx', 'utf8'))
if (!manifest[HOME] && !isInStartFile) throw new Error(`${HOME} is neither a file of the build nor in the start file.`)

function kilobytes(file: string): number {
  return gzipSync(readFileSync(`${TEST_DIST}/${file}`)).length / 1000
}

/** A chunk with everything that it imports at once. */
function withImports(key: string, seen = new Set<string>()): Set<string> {
  if (seen.has(key)) return seen
  const chunk = manifest[key]
  if (!chunk) throw new Error(`The build has no ${key}.`)
  seen.add(key)
  for (const imported of chunk.imports ?? []) withImports(imported, seen)
  return seen
}

function print(title: string, files: Iterable<string>): number {
  const rows = [...files].map(file => ({ file, size: kilobytes(file) }))
  rows.sort((one, other) => other.size - one.size)
  const sum = rows.reduce((total, { size }) => total + size, 0)
  console.log(`\n${title}: ${sum.toFixed(1)} KB`)
  for (const { file, size } of rows) console.log(`${size.toFixed(1).padStart(8)}  ${file}`)
  return sum
}

const scriptsOf = (keys: Iterable<string>) =>
  [...keys].flatMap(key => manifest[key]?.file ?? []).filter(file => file.endsWith('.js'))
const page = readFileSync(`${TEST_DIST}/index.html`, 'utf8')
const first = new Set([
  ...[...page.matchAll(/"[^"]*\/(assets\/[^"]+\.js)"/g)].flatMap(([, file]) => file ?? []),
  ...scriptsOf(manifest[HOME] ? withImports(HOME) : []),
])
if (first.size === 0) throw new Error('index.html names no script of the build.')
const later = scriptsOf(Object.keys(manifest)).filter(file => !first.has(file))
const sum = print('Scripts before the first screen, gzip', first)
print('Loaded when needed', new Set(later))

if (sum > LIMIT_KB) {
  console.error(`\nThe first screen may load ${LIMIT_KB} KB of scripts.`)
  process.exitCode = 1
}
