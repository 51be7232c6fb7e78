import { aboveZero, anAmount, atLeast, atMost, withinBalance } from '@domain/money/amountRules'
import { drawText } from '@testing/drawText'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type AmountEntry, useAmount } from './useAmount'

const rules = [aboveZero('enter an amount'), anAmount('no amount'), atLeast(10, minimum => `at least ${minimum}`)]
const remarks = [atMost(45, () => 'nearly all')]

let entry: AmountEntry
let balance = '50'
function Form() {
  entry = useAmount({ precision: 2, balance, limits: [withinBalance('too much')], rules, remarks })
  return `${entry.text}|${entry.error ?? entry.remark ?? ''}`
}
let drawing: ReturnType<typeof drawText>
beforeEach(() => {
  balance = '50'
  drawing = drawText(<Form />)
})
afterEach(() => drawing.remove())

type Step = (entry: AmountEntry) => unknown
const type =
  (text: string): Step =>
  ({ setText }) =>
    setText(text)
const leave: Step = entry => entry.leave()
const send: Step = entry => entry.check()
const reopen: Step = entry => entry.reopen()
const pay: Step = () => {
  balance = '10'
}

test.each<[what: string, steps: readonly Step[], shown: string]>([
  ['an untouched field is no mistake', [leave], '|'],
  ['unless the form is sent', [send, leave], '|enter an amount'],
  ['nor when the form opens again', [send, reopen], '|'],
  ['an error shows while the user types', [type('5')], '5|at least 10'],
  ['a point may be followed by digits', [type('12.')], '12.|'],
  ['which does not hide what stands before it', [type('5.')], '5.|at least 10'],
  ['an amount beyond the limits is given back', [type('51'), leave], '|too much'],
  ['other refused texts stay', [type('1,5'), leave], '1,5|no amount'],
  ['an accepted amount stays, though the balance is less now', [type('40'), send, pay, leave], '40|'],
  ['a remark shows where there is no error', [type('46'), leave], '46|nearly all'],
  ['and does not keep the amount from being sent', [type('46'), send], '46|'],
  ['a new entry is judged by itself', [type('51'), leave, send, type('20')], '20|'],
])('%s', (_, steps, shown) => {
  for (const step of steps) {
    step(entry)
    drawing.draw(<Form />)
  }
  expect(drawing.text()).toBe(shown)
})

test('only an accepted amount is sent, as the asset can hold it', () => {
  entry.setText('1,200')
  drawing.draw(<Form />)
  expect(entry.check()).toBeUndefined()
  entry.setText('20.129')
  drawing.draw(<Form />)
  expect(entry.check()).toBe('20.12')
})
