import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { createMemoryRouter, RouterProvider } from 'react-router'
import { expect, test, vi } from 'vitest'
import type { Tap } from './operations'
import { usePaymentTask } from './usePaymentTask'

vi.stubGlobal('localStorage', memoryStorage(new Map()))

let pay = () => {}
let tap: Tap | undefined

function Form() {
  pay = usePaymentTask(async given => {
    tap = given
  }).run
  return 'form'
}

test('a payment may ask the user while its form or a step of it shows, but not once the next page loads', async () => {
  let load = (_: { element: string }) => {}
  const lazy = () =>
    new Promise<{ element: string }>(resolve => {
      load = resolve
    })
  const router = createMemoryRouter([
    { path: '/', Component: Form, children: [{ path: 'code', element: null }] },
    { path: '/next', lazy },
  ])
  const page = drawText(<RouterProvider router={router} />)
  const hasLeft = () => tap?.signal?.aborted
  pay()
  await router.navigate('/code')
  expect(hasLeft()).toBe(false)

  void router.navigate('/next')
  await vi.waitFor(() => expect(hasLeft()).toBe(true))
  expect(page.text()).toBe('form')
  await router.navigate('/')
  await vi.waitFor(() => expect(hasLeft()).toBe(false))

  const leaving = router.navigate('/next')
  load({ element: 'next' })
  await leaving
  await vi.waitFor(() => expect(page.text()).toBe('next'))
  await vi.waitFor(() => expect(hasLeft()).toBe(true))
  page.remove()
})
