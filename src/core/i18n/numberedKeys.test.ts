import { expect, test } from 'vitest'
import { numberedKeys } from './numberedKeys'
import { textTable } from './textTable'

test('returns the keys of numbered paragraphs in order', () => {
  const texts = Object.fromEntries([10, 9, 8, 7, 6, 5, 4, 3, 2, 1].map(number => [`rules.${number}`, `${number}`]))
  const table = textTable({ 'rules.title': 'Rules', ...texts }, {})
  expect(
    numberedKeys(table, 'rules.')
      .map(key => table.chinese[key])
      .join(),
  ).toBe('1,2,3,4,5,6,7,8,9,10')
})
