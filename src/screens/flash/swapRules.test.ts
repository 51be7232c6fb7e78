import { amountError } from '@domain/money/amountRules'
import { expect, test } from 'vitest'
import type { FlashPeriod } from './swapPeriods'
import { changeOfSwap, mainOption, openPeriod, swapAmount, swapRules } from './swapRules'
import { text } from './text'

test.each([
  ['100', '0.29', 5, '28.99999'],
  ['100', 0.5, 5, '50'],
  ['300', 0.075, 4, '22.5'],
])('%s at a rate of %s gives %s in doubles', (amount, rate, precision, expected) => {
  expect(swapAmount(amount, rate, precision)).toBe(expected)
})

const option = { id: '3', payAsset: 'ZORB.ZTK', swapRate: '0.5' }
const period: FlashPeriod = {
  id: '17',
  assetSwaps: 'ZORB.ZDV',
  assetSwapsId: '2',
  leftLimit: '500',
  minLimit: '200',
  maxLimit: '900',
  status: '01',
  assetSwapsPayList: [option],
}

test('a period with the status "00" is not open', () => {
  expect(openPeriod(period)).toBe(period)
  expect([openPeriod({ ...period, status: '00' }), openPeriod(null)]).toEqual([null, null])
})

test('the rate for ZTK stands for a past period', () => {
  const other = { id: '2', payAsset: 'ZORB.USDT', swapRate: '4' }
  expect(mainOption({ ...period, assetSwapsPayList: [other, option] })).toBe(option)
  expect(mainOption({ ...period, assetSwapsPayList: [other] })).toBe(other)
})

test.each([
  ['300', '300', undefined],
  ['1100', '100', text('webapp.account.flash.no_enough_balance2')],
  ['1000', '100', text('webapp.account.flash.no_enough_balance1')],
  ['250', '5000', text('webapp.account.flash.tip9')],
  [undefined, '5000', text('webapp.account.flash.tip9')],
  ['100', '5000', text('webapp.account.flash.tips2', { minimum: '200' })],
  ['1000', '5000', text('webapp.account.flash.tips3', { maximum: '900' })],
])('a swap of %s with a balance of %s: %s', (amount, balance, error) => {
  expect(amountError(amount, { balance, rules: swapRules(period, option, 5) })).toBe(error)
})

test.each([
  ['nothing has changed', period, undefined],
  ['another rate', { ...period, assetSwapsPayList: [{ ...option, swapRate: '0.4' }] }, 'rateChanged'],
  ['a coin that is not taken any more', { ...period, assetSwapsPayList: [] }, 'rateChanged'],
  ['the next period', { ...period, id: '18' }, 'periodOver'],
  ['no period', null, 'periodOver'],
  ['less left than it pays out', { ...period, leftLimit: '149' }, 'no_enough_balance2'],
] as const)('a confirmed swap with %s', (_, current, error) => {
  const swap = { period, option, amount: '300', precision: 5 }
  expect(changeOfSwap(swap, current)).toBe(error && text(`webapp.account.flash.${error}`))
})
