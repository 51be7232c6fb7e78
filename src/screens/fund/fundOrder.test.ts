import * as v from 'valibot'
import { expect, test } from 'vitest'
import { fundPledges, pledgeState, returnState, worthOf } from './fundOrder'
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

test('codes without a kind of their own settle by the quarter', () => {
  expect(['01', '02', '03', '04', ''].map(code => settleType(code).name.at(-1))).toEqual(['A', 'B', 'C', 'C', 'C'])
})
