import { expect, test } from 'vitest'
import { type Notification, NotificationActions } from './NotificationActions'
import { NotificationStore } from './NotificationStore'

function heard(raise: () => void): (Notification | null)[] {
  const records: (Notification | null)[] = []
  const stop = NotificationStore.listen(({ notification }) => records.push(notification))
  raise()
  stop()
  return records
}

test('the action names the level, for a text and for a record', () => {
  const { success, error, warning, info, addNotification } = NotificationActions
  const typed = { message: 'saved', level: 'success', autoDismiss: 3 } as const
  expect(
    heard(() => {
      success('sent')
      error(typed)
      warning('late')
      info('new')
      addNotification(typed)
    }),
  ).toEqual([
    { message: 'sent', level: 'success' },
    { message: 'saved', level: 'error', autoDismiss: 3 },
    { message: 'late', level: 'warning' },
    { message: 'new', level: 'info' },
    typed,
  ])
})

test('the same record raised twice is heard twice', () => {
  const record = { message: 'copied', level: 'success' } as const
  const raise = () => NotificationActions.addNotification(record)
  expect(
    heard(() => {
      raise()
      raise()
    }),
  ).toEqual([record, record])
})
