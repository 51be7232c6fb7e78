import { expect, test } from 'vitest'
import { maskMobile } from '../verification/maskMobile'
import { isCleanInput } from './isCleanInput'
import { judgeReply } from './judgeReply'

test.each([
  [
    { code: '1', data: 7, msg: 'done' },
    { kind: 'ok', code: '1', data: 7, msg: 'done' },
  ],
  [{ code: '2' }, { kind: 'ok', code: '2', data: undefined, msg: '' }],
  [{ code: '6' }, { kind: 'session', isOver: false }],
  [{ code: '9981' }, { kind: 'session', isOver: false }],
  [{ code: '7' }, { kind: 'session', isOver: true }],
  [{ code: '8', msg: 'unheard' }, { kind: 'cancelled' }],
  [
    { code: '0', msg: 'no' },
    { kind: 'refused', code: '0', msg: 'no' },
  ],
  [
    { code: 1, data: 7 },
    { kind: 'refused', code: '1', msg: '' },
  ],
  [{ isValid: false }, { kind: 'refused', code: '', reply: { isValid: false } }],
  [null, { kind: 'refused', code: '', msg: '' }],
  ['1', { kind: 'refused', code: '' }],
])('%j', (reply, outcome) => expect(judgeReply(reply)).toMatchObject(outcome))

test.each([
  ['', true],
  ['陈 晓', true],
  ['a&b=%20"\'', true],
  [-0.5, true],
  ['1 < 2', false],
  ['b>', false],
  ['two  blanks', false],
  [' before', false],
  ['after ', false],
  ['a\tb', false],
  ['a\nb', false],
  ['a\u00a0b', false],
])('the services take %j: %s', (value, isClean) => expect(isCleanInput(value)).toBe(isClean))

test('a number shows three digits and the last four', () => {
  expect([maskMobile('+8613812346027'), maskMobile('')]).toEqual(['138****6027', ''])
})
