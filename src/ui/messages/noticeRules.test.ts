import { expect, test } from 'vitest'
import { replaces } from './noticeRules'

const copied = { level: 'success', message: 'Copied' } as const
const paid = { level: 'success', message: '5 BTS sent to marble-21', autoDismiss: 0 } as const
const lost = { level: 'error', message: 'No answer came', autoDismiss: 0 } as const

test.each([
  ['a success replaces one that would disappear by itself', paid, copied, true],
  ['but not one that stays until it was read', { ...paid, message: '7 BTS sent to marble-21' }, paid, false],
  ['even one with the same words: both payments were made', { ...paid }, paid, false],
  ['a repeated message replaces the earlier one', { ...lost }, lost, true],
  ['another detail makes another message', { ...paid, level: 'error', detail: '60 ZDV' }, paid, false],
  ['an error leaves a success alone', { level: 'error', message: 'Refused' }, copied, false],
] as const)('%s', (_, notice, earlier, expected) => expect(replaces(notice, earlier)).toBe(expected))
