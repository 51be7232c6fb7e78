import * as v from 'valibot'
import { expect, test } from 'vitest'
import { nextPage, recordPage, rowsOf } from './recordPage'

test.each([
  [0, 1, undefined],
  [10, 1, undefined],
  [11, 1, 2],
  [25, 2, 3],
  [25, 3, undefined],
])('of %i records, after page %i comes page %s', (total, pageNum, next) => {
  expect(nextPage({ list: [], total, pageNum })).toBe(next)
})

test('a page keeps the rows that match', () => {
  const page = v.parse(recordPage(v.object({ amount: v.number() })), {
    list: [{ amount: 1 }, { amount: null }, null, { amount: 2 }],
    total: '25',
    pageNum: 1,
  })
  expect(page).toEqual({ list: [{ amount: 1 }, { amount: 2 }], total: 25, pageNum: 1 })
})

test.each([null, { total: 0, pageNum: 1 }])('%j is a page without records', reply => {
  expect(v.parse(recordPage(v.string()), reply)).toEqual({ list: [], total: 0, pageNum: 1 })
})

test('a record that has moved to the next page meanwhile is listed once', () => {
  const pages = [
    ['c', 'b', ''],
    ['b', 'a', ''],
  ].map((list, index) => ({ list, total: 6, pageNum: index + 1 }))
  expect(rowsOf(pages, number => number)).toEqual(['c', 'b', '', 'a', ''])
  expect(rowsOf(pages)).toEqual(['c', 'b', '', 'b', 'a', ''])
})
