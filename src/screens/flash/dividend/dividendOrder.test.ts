import { expect, test } from 'vitest'
import { type DividendOrder, runningCells, settledCells } from './dividendOrder'

const order: DividendOrder = {
  orderId: '900201',
  productAlias: '第一季度',
  seasonDescribe: '01',
  seasonYields: '7.3',
  marginalDescribe: '02',
  marginal: 21.9,
  begMarketDate: '2026-01-01 00:00:00',
  endMarketDate: '2026-03-31',
  investValue: 300,
}

const valuesOf = ({ lead, entries }: ReturnType<typeof runningCells>) => [lead, ...entries].map(({ value }) => value)

test('a running order shows how it will be paid, a settled one what it has paid', () => {
  const term = '2026年1月1日 – 2026年3月31日'
  expect(valuesOf(runningCells(order))).toEqual(['300', '第一季度', '按比例分红', '以公告为准', term, '900201'])
  expect(valuesOf(settledCells(order))).toEqual(['321.9', '第一季度', '300', '7.3%', term, '900201'])
})

test.each<[Partial<DividendOrder>, string]>([
  [{ seasonDescribe: '02', seasonYields: '0.073' }, '0.073'],
  [{ seasonYields: '' }, ''],
  [{ productAlias: 'Q1' }, ''],
  [{ begMarketDate: '' }, ' – 2026年3月31日'],
  [{ investValue: 0.1, marginal: 0.2 }, '0.3'],
])('a settled order with %o shows "%s"', (fields, expected) => {
  expect(valuesOf(settledCells({ ...order, ...fields }))).toContain(expected)
})
