import { NotificationStore } from '@ui/messages/NotificationStore'
import { expect, test } from 'vitest'
import type { Question } from './TransactionConfirmStore'
import { tellCancelled } from './tellCancelled'
import { text } from './text'

test.each<[what: string, phase: Question['phase'], isPaidElsewhere: boolean, told: string[]]>([
  ['a payment that was not confirmed', 'waiting', true, []],
  ['one that was being checked', 'checking', false, [text('transaction.stopped')]],
  ['one that another page may have sent', 'checking', true, [text('app.sent_elsewhere')]],
  ['the same after the dialog has asked about it', 'refused', true, [text('app.sent_elsewhere')]],
  ['a refused one', 'refused', false, []],
])('%s', (_, phase, isPaidElsewhere, told) => {
  const messages: unknown[] = []
  const stop = NotificationStore.listen(({ notification }) => messages.push(notification?.message))
  tellCancelled({ phase, task: { isPaidElsewhere: () => isPaidElsewhere } } as unknown as Question)
  stop()
  expect(messages).toEqual(told)
})
