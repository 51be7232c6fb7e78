import { expect, test } from 'vitest'
import { type Bar, type RouteRow, routes } from './routes'

interface Address {
  path: string
  bar: Bar | undefined
}

function addresses(rows: readonly RouteRow[], parent = ''): Address[] {
  return rows.flatMap(({ path, bar, children = [] }) => {
    const address = `${parent}/${path}`
    return [...(path ? [{ path: address, bar }] : []), ...addresses(children, address)]
  })
}

const table = addresses(routes)
const paths = table.map(({ path }) => path)

test('no address stands for two screens', () => {
  expect(paths.filter((path, index) => paths.indexOf(path) !== index)).toEqual([])
})

test('every button of a bar leads to an address of the table', () => {
  const targets = table.flatMap(({ bar }) => [bar?.back, bar?.right?.to]).filter(target => target !== undefined)
  expect(targets.filter(target => !paths.includes(target))).toEqual([])
})
