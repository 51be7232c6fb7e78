import { UserError } from '@core/UserError'
import { drawText } from '@testing/drawText'
import { expect, test, vi } from 'vitest'
import { NotificationStore } from './messages/NotificationStore'
import { useTask } from './useTask'

let run = () => {}

function Form({ task }: { task: () => Promise<void> }) {
  const sending = useTask(task)
  run = sending.run
  return sending.error
}

test('an error shows in the component, or in a notice once the component is gone', async () => {
  const notice = () => NotificationStore.getState().notification?.message
  const task = vi.fn<() => Promise<void>>()
  const form = drawText(<Form task={task} />)
  task.mockRejectedValueOnce(new UserError('no funds'))
  run()
  await vi.waitFor(() => expect(form.text()).toBe('no funds'))
  expect(notice()).toBeUndefined()

  let refuse = (_: Error) => {}
  task.mockReturnValue(
    new Promise((_, reject) => {
      refuse = reject
    }),
  )
  run()
  form.remove()
  refuse(new UserError('too late'))
  await vi.waitFor(() => expect(notice()).toBe('too late'))
})
