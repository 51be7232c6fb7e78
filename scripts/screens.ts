import { readFileSync } from 'node:fs'
import { posix } from 'node:path'

// Compares the table of screens in ARCHITECTURE.md with the routes.

const routes = readFileSync('src/app/routes.tsx', 'utf8')

/** By name, the files that the routes import at once: `GlobalSetting` is "screens/settings/GlobalSetting". */
const imports = new Map(
  [...routes.matchAll(/^import (?:\{ )?(\w+)(?: \})? from '(@screens\/|\.\/)([^']+)'/gm)].map(
    ([, name = '', from, file = '']) => [name, `${from === './' ? 'app' : 'screens'}/${file}`],
  ),
)

/** By name, the functions that several rows share: `networkNotice` shows `GlobalSetting`. */
const shared = new Map(
  [...routes.matchAll(/^const (\w+) = async \(\) => \(\{ default: (\w+)/gm)].map(([, name = '', screen = '']) => [
    name,
    imports.get(screen),
  ]),
)

/** Returns the file of each address that has a screen of its own. */
function screensOf(rows: string): Map<string, string> {
  const screens = new Map<string, string>()
  const parents: string[] = []
  let path = ''
  const parts =
    /path: '([^']*)'|(children: \[)|(\])|import\('@(screens\/[^']+)'\)|default: (\w+)|screen: (\w+)\b(?! \()/g
  for (const [, segment, opens, closes, file, screen = '', name = ''] of rows.matchAll(parts)) {
    if (segment !== undefined) path = segment
    else if (opens) parents.push(path)
    else if (closes) parents.pop()
    else {
      const found = file ?? imports.get(screen) ?? shared.get(name)
      if (found) screens.set(`/${[...parents, path].filter(Boolean).join('/')}`, found)
    }
  }
  return screens
}

function rowOf(address: string, file: string): string {
  const folder = posix.dirname(file).replace(/^screens\//, '')
  return `\`${address}\` | \`${folder}/\` | \`${posix.basename(file)}\``
}

const [, rows = ''] = routes.split(/^export const routes\b.*$/m)
const expected = new Set([...screensOf(rows)].map(([address, file]) => rowOf(address, file)))
const listed = [
  ...readFileSync('ARCHITECTURE.md', 'utf8').matchAll(/^\| [^|]+ \| (`\/[^|]*\|[^|]+\|[^|]+?) *\|$/gm),
].map(([, row = '']) => row.replace(/ +\|/g, ' |'))
const problems = [
  ...[...expected].filter(row => !listed.includes(row)).map(row => `lacks        | … | ${row} |`),
  ...listed.filter(row => !expected.has(row)).map(row => `has a wrong  | … | ${row} |`),
  ...listed.filter((row, index) => listed.indexOf(row) !== index).map(row => `repeats      | … | ${row} |`),
]
if (expected.size === 0) problems.push('cannot be compared: no routes were found in src/app/routes.tsx')
for (const problem of problems) console.error(`The table of screens in ARCHITECTURE.md ${problem}`)
if (problems.length > 0) process.exitCode = 1
