import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, posix } from 'node:path'

/** Each layer, and inside `domain` each folder, may import only from itself and from those below it. */
const LAYERS = ['app', 'screens', 'domain', 'ui', 'core', 'chainlib-ws', 'chainlib']
const DOMAIN = [
  'products',
  'node',
  'market',
  'settings',
  'services',
  'paying',
  'accounts',
  'transactions',
  'wallet',
  'live',
  'money',
  'user',
]

const IMPORT = /(?:\bfrom|\bimport|\bimport\(|new URL\()\s*'([^'\n]+)'/g
const isTest = (file: string) => /\.test\.tsx?$/.test(file) || file.startsWith('testing/')

/** "domain/money/Asset.ts" is in "domain/money", "ui/Button.tsx" in "ui". */
function folderOf(file: string): string {
  const [layer = '', folder = ''] = file.split('/')
  return layer === 'domain' ? `domain/${folder}` : layer
}

function levelOf(folderPath: string): number {
  const [layer = '', folder] = folderPath.split('/')
  if (folder === undefined) return LAYERS.indexOf(layer)
  const index = DOMAIN.indexOf(folder)
  if (index < 0) throw new Error(`Give src/${folderPath} a place in scripts/layers.ts.`)
  return LAYERS.indexOf(layer) + index / DOMAIN.length
}

/** Returns why `file` may not import `specifier`. Both are relative to `src`. */
function importError(file: string, specifier: string): string | undefined {
  const isRelative = specifier.startsWith('.')
  const target = isRelative ? posix.join(dirname(file), specifier) : specifier.replace(/^@/, '')
  if (target.startsWith('..')) return isTest(file) ? undefined : 'only tests import from outside src'
  const [from, to] = [folderOf(file), folderOf(target)]
  if (from === to || !(isRelative || LAYERS.includes(target.split('/')[0] ?? '') || target.startsWith('testing/')))
    return
  if (isRelative) return `import across folders by alias: @${target}`
  if (isTest(file)) return to === 'app' ? 'tests import the code under test, not the app' : undefined
  if (to === 'testing') return 'only tests import from testing'
  return levelOf(from) < levelOf(to) ? undefined : `${from} is not above ${to}`
}

/** Returns the source files below a folder, as paths in it. */
function sourcesIn(folder: string): readonly string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .map(file => file.replaceAll('\\', '/'))
    .filter(file => /\.tsx?$/.test(file))
}

const refused = sourcesIn('src').flatMap(file =>
  [...readFileSync(join('src', file), 'utf8').matchAll(IMPORT)].flatMap(([, specifier = '']) => {
    const reason = importError(file, specifier)
    return reason ? [`src/${file} imports '${specifier}': ${reason}`] : []
  }),
)

// Imports leave out the extension, and macOS and Windows ignore case: there './Field' also finds `field.ts`.
for (const folder of ['src', 'sandbox', 'scripts', 'e2e']) {
  const found = new Map<string, string>()
  for (const file of sourcesIn(folder)) {
    const name = file.replace(/\.tsx?$/, '').toLowerCase()
    const other = found.get(name)
    if (other) refused.push(`${folder}/${file} and ${folder}/${other} have the same import on macOS and Windows`)
    found.set(name, file)
  }
}

for (const line of refused) console.error(line)
if (refused.length > 0) process.exitCode = 1
