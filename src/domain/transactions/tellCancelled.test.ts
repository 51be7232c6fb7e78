import { text } from '@core/i18n/text'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { expect, test, vi } from 'vitest'
import { SentStore } from './sent/SentStore'
import type { Question } from './TransactionConfirmStore'
import { tellCancelled } from './tellCancelled'

const result = '5 ZDV → marble-21'
const denied = expect.stringContaining(result)

test.each<[what: string, phase: Question['phase'], isPaidElsewhere: boolean, unsettled: string, told: unknown[]]>([
  ['a payment that was not confirmed', 'waiting', true, result, []],
  ['one that was being checked', 'checking', false, '6 ZDV → marble-21', [denied]],
  ['one that this page has sent before, with an unknown result', 'checking', false, result, []],
  ['one that another page may have sent', 'checking', true, '', [text('app.sent_elsewhere')]],
  ['the same after the dialog has asked about it', 'refused', true, '', [text('app.sent_elsewhere')]],
  ['a refused one', 'refused', false, '', []],
])('%s', (_, phase, isPaidElsewhere, unsettled, told) => {
  const followed = [{ sent: { result: unsettled }, phase: 'overdue' }]
  vi.spyOn(SentStore, 'getState').mockReturnValue({ followed } as unknown as ReturnType<typeof SentStore.getState>)
  const messages: unknown[] = []
  const stop = NotificationStore.listen(({ notification }) => messages.push(notification?.message))
  tellCancelled({ phase, task: { result, isPaidElsewhere: () => isPaidElsewhere } } as unknown as Question)
  stop()
  expect(messages).toEqual(told)
})
