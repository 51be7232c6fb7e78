import { text } from '@core/i18n/text'
import { expect, test } from 'vitest'
import type { ServiceOutcome } from './judgeReply'
import { missingReason } from './missingReason'

const reply = {}

test.each<[string, ServiceOutcome<never>, string]>([
  ['a refusal with a reason', { kind: 'refused', code: '4', msg: 'Closed for today', reply }, 'Closed for today'],
  ['one without', { kind: 'refused', code: '4', msg: '', reply }, text('app.service_refused')],
  ['a request not carried out', { kind: 'declined', data: undefined, msg: 'No card', reply }, 'No card'],
  ['an ended session', { kind: 'session', isOver: true }, text('app.needs_login')],
  ['no answer', { kind: 'failed', error: new Error('timeout'), wasSent: true }, text('app.load_failed')],
])('%s', (_, outcome, reason) => expect(missingReason(outcome)).toBe(reason))
