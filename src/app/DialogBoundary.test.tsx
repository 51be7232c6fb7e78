import { drawText } from '@testing/drawText'
import { NotificationStore } from '@ui/messages/NotificationStore'
import { createMemoryRouter, RouterProvider } from 'react-router'
import { expect, test, vi } from 'vitest'
import { DialogBoundary } from './DialogBoundary'

let isBroken = true
function Dialog() {
  if (isBroken) throw new TypeError('mobile.slice is not a function')
  return 'dialog'
}

const onFailed = vi.fn()
function Frame() {
  return (
    <>
      {'frame '}
      <DialogBoundary onFailed={onFailed}>
        <Dialog />
      </DialogBoundary>
    </>
  )
}

test('a dialog that cannot be drawn leaves the frame standing, and comes back at the next address', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const router = createMemoryRouter([{ path: '*', Component: Frame }])
  const drawing = drawText(<RouterProvider router={router} />)
  expect(drawing.text()).toBe('frame ')
  expect(onFailed).toHaveBeenCalledOnce()
  expect(NotificationStore.getState().notification).toMatchObject({ message: expect.stringContaining('出错了') })

  isBroken = false
  await router.navigate('/next')
  await vi.waitFor(() => expect(drawing.text()).toBe('frame dialog'))
  drawing.remove()
})
