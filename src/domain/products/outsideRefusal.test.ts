import { expect, test } from 'vitest'
import { outsideRefusal } from './outsideRefusal'

test.each([
  ['', 'x', 10, 'error1'],
  ['-20', 'x', 10, 'error1'],
  ['0', 'x', 0, 'error1'],
  ['9.99', 'x', 10, 'error1'],
  ['50.00001', '', 10, 'error3'],
  ['50', '', 10, 'error2'],
  ['abc', '', 10, 'error2'],
  ['abc', 'x', 10, 'error4'],
  ['1.123456', 'x', 0, 'error4'],
  ['5.', 'x', 0, 'error4'],
  ['.5', 'x', 0, undefined],
  ['50', 'x', 10, undefined],
  ['0,050', 'x', 10, 'error4'],
])('"%s" to "%s" with a least amount of %i: %s', (typed, address, least, error) => {
  const refusal = outsideRefusal(typed, address, { balance: 50, least })
  expect(refusal?.key).toBe(error && `webapp.account.flash.${error}`)
})
