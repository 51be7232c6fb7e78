import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { maskMobile } from '../verification/maskMobile'
import type { Endpoint } from './Endpoint'
import { judgeReply } from './judgeReply'

const endpoint: Endpoint<number> = { path: '/api/balance', data: v.number() }

test.each([
  [
    { code: '1', data: 7, msg: 'done' },
    { kind: 'done', data: 7, msg: 'done' },
  ],
  [{ code: '2' }, { kind: 'declined', data: undefined, msg: '' }],
  [
    { code: '2', data: 7 },
    { kind: 'declined', data: 7 },
  ],
  [
    { code: '2', data: 'none' },
    { kind: 'declined', data: undefined },
  ],
  [{ code: '6' }, { kind: 'session', isOver: false }],
  [{ code: '9981' }, { kind: 'session', isOver: false }],
  [{ code: '7' }, { kind: 'session', isOver: true }],
  [{ code: '8', msg: 'unheard' }, { kind: 'cancelled' }],
  [
    { code: '0', msg: 'no', data: 7 },
    { kind: 'refused', code: '0', msg: 'no' },
  ],
  [
    { code: 1, data: 7 },
    { kind: 'refused', code: '1', msg: '' },
  ],
  [{ isValid: false }, { kind: 'refused', code: '', reply: { isValid: false } }],
  [null, { kind: 'refused', code: '', msg: '' }],
  ['1', { kind: 'refused', code: '' }],
])('%j', (reply, outcome) => expect(judgeReply(endpoint, reply)).toMatchObject(outcome))

test('data of another shape make a success unreadable; with `code1Only` those of code "2" never count', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(() => judgeReply(endpoint, { code: '1', data: '7' })).toThrow('无法识别')
  expect(judgeReply({ ...endpoint, code1Only: true }, { code: '2', data: 7 })).toMatchObject({ data: undefined })
})

test('a number shows three digits and the last four', () => {
  expect([maskMobile('+8613812346027'), maskMobile('')]).toEqual(['138****6027', ''])
})
