import { drawText } from '@testing/drawText'
import { createMemoryRouter, RouterProvider, useNavigation } from 'react-router'
import { expect, test, vi } from 'vitest'
import { useDelayedNavigation } from './useDelayedNavigation'

let navigateLater: ReturnType<typeof useDelayedNavigation>
function Form() {
  navigateLater = useDelayedNavigation()
  return useNavigation().state
}

test('opens the address after the delay, unless the user is on the way to another page', async () => {
  vi.useFakeTimers()
  let load = (_: { element: string }) => {}
  const slow = new Promise<{ element: string }>(resolve => {
    load = resolve
  })
  const router = createMemoryRouter([
    { path: '/', Component: Form },
    { path: '/done', element: 'done' },
    { path: '/slow', lazy: () => slow },
  ])
  const page = drawText(<RouterProvider router={router} />)
  navigateLater('/done', 3000, { state: 'kept' })
  await vi.advanceTimersByTimeAsync(2999)
  expect(router.state.location.pathname).toBe('/')
  await vi.advanceTimersByTimeAsync(1)
  expect(router.state.location).toMatchObject({ pathname: '/done', state: 'kept' })

  await vi.waitFor(() => expect(page.text()).toBe('done'))
  await router.navigate('/')
  await vi.waitFor(() => expect(page.text()).toBe('idle'))
  navigateLater('/done', 3000)
  const leaving = router.navigate('/slow')
  await vi.waitFor(() => expect(page.text()).toBe('loading'))
  await vi.advanceTimersByTimeAsync(3000)
  navigateLater('/done', 0)
  await vi.advanceTimersByTimeAsync(0)
  expect(router.state.navigation.location?.pathname).toBe('/slow')
  load({ element: 'slow' })
  await leaving
  expect(router.state.location.pathname).toBe('/slow')
  page.remove()
  vi.useRealTimers()
})
