import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { expect, test } from 'vitest'
import type { ServiceOutcome } from './judgeReply'
import { missingReason } from './missingReason'

const reply = {}

test.each<[string, ServiceOutcome<string>, string]>([
  ['a refusal with a reason', { kind: 'refused', code: '4', msg: 'Closed for today', reply }, 'Closed for today'],
  ['one without', { kind: 'refused', code: '4', msg: '', reply }, text('app.service_refused')],
  ['a request not carried out', { kind: 'declined', data: undefined, msg: 'No card', reply }, 'No card'],
  ['one that the services have cancelled', { kind: 'cancelled' }, text('app.service_refused')],
  ['an ended session', { kind: 'session', isOver: true }, text('app.needs_login')],
  ['a failure', { kind: 'failed', error: new UserError('No answer'), wasSent: true }, 'No answer'],
  ['an answer without what the page needs', { kind: 'done', data: '', msg: '', reply }, text('app.service_unreadable')],
])('%s', (_, outcome, reason) => expect(missingReason(outcome)).toBe(reason))
