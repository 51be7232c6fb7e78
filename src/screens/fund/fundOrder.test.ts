import * as v from 'valibot'
import { expect, test } from 'vitest'
import { fundPledges, orderName, pledgeState, returnState, worthOf } from './fundOrder'
import { settleType } from './settleType'

test.each([
  [{ pledgeStatus: null }, 'canPledge'],
  [{ pledgeStatus: '01' }, 'auditing'],
  [{ pledgeStatus: '04' }, 'canReturn'],
  [{ pledgeStatus: '02' }, 'pledged'],
])('an order with %j can be pledged only without a status', (status, label) => {
  const [order] = v.parse(fundPledges.data, [status])
  expect(order && pledgeState(order)).toEqual({
    label: `webapp.account.${label}`,
    ...(label === 'canPledge' && { isOpen: true }),
  })
})

test.each([
  [{}, 'canReturn'],
  [{ repaymnetStatus: '01' }, 'auditing'],
  [{ repaymnetStatus: '02' }, 'returned'],
])('a pledge with %j can be taken back only without a status', (status, label) => {
  const [pledge] = v.parse(fundPledges.data, [status])
  expect(pledge && returnState(pledge)).toEqual({
    label: `webapp.account.${label}`,
    ...(label === 'canReturn' && { isOpen: true }),
  })
})

test('sums are exact', () => {
  expect(worthOf({ fundUnit: 1000.1, sumEarn: 0.2 })).toBe('1000.3')
})

test.each([
  [{}, '1,012.8 ZTK，A型，2026年12月8日购买'],
  [{ sumEarn: 'odd' }, '-- ZTK，A型，2026年12月8日购买'],
  [{ startDate: 'soon' }, '1,012.8 ZTK，A型，soon购买'],
])('a question names the order with %j as %s', (changes, name) => {
  const order = {
    settleType: '01',
    fundUnit: 1000,
    sumEarn: '12.8',
    startDate: '2026-12-08 23:59:59',
    assetName: 'ZORB.ZTK',
  }
  const [read] = v.parse(fundPledges.data, [{ ...order, ...changes }])
  expect(read && orderName(read)).toBe(name)
})

test('codes without a kind of their own settle by the quarter', () => {
  expect(['01', '02', '03', '04', ''].map(code => settleType(code).name.at(-1))).toEqual(['A', 'B', 'C', 'C', 'C'])
})
