import { UserError } from '@core/UserError'
import type { Outcome } from '@domain/transactions/operations'
import { drawText } from '@testing/drawText'
import { useVisit } from '@ui/useVisit'
import { createMemoryRouter, RouterProvider } from 'react-router'
import { afterEach, expect, test, vi } from 'vitest'
import { useShellTask } from './useShellTask'

const order = '/cancelOrders/1.7.1'
const task = vi.fn<() => Promise<Outcome>>()

function Page() {
  return <Order key={useVisit()} />
}
function Order() {
  useShellTask(task)
  return 'order'
}

// The router listens to the page.
vi.stubGlobal('addEventListener', () => {})
let drawing: ReturnType<typeof drawText>
afterEach(() => {
  drawing.remove()
  task.mockReset()
})

/** Opens the order as the phone's shell does. Returns a function that navigates, and waits for the page and its effects. */
function openOrder() {
  const routes = [
    { path: order, Component: Page },
    { path: '/home', element: 'home' },
  ]
  const router = createMemoryRouter(routes, { initialEntries: [order] })
  drawing = drawText(<RouterProvider router={router} />)
  return async (to: string | number, page: 'order' | 'home') => {
    await (typeof to === 'number' ? router.navigate(to) : router.navigate(to))
    await vi.waitFor(() => expect(drawing.text()).toBe(page))
    await new Promise(resolve => setTimeout(resolve, 50))
  }
}

test.each<[string, () => Promise<Outcome>, number]>([
  ['in a block', async () => 'included', 1],
  ['sent without an answer', async () => 'unconfirmed', 1],
  ['declined', async () => 'cancelled', 2],
  ['refused', () => Promise.reject(new UserError('Closed')), 2],
])('an order that was %s: going back asks for it again only if it was not sent', async (_, outcome, runs) => {
  task.mockImplementation(outcome)
  const go = openOrder()
  await vi.waitFor(() => expect(task).toHaveBeenCalledOnce())
  await go('/home', 'home')
  await go(-1, 'order')
  expect(task).toHaveBeenCalledTimes(runs)
  // The same address, opened again, is another order.
  await go(order, 'order')
  expect(task).toHaveBeenCalledTimes(runs + 1)
})

test.each<[Outcome, number]>([
  ['unconfirmed', 1],
  ['cancelled', 2],
])('an order that ends as "%s" after the user has left its page', async (outcome, runs) => {
  let end = (_: Outcome) => {}
  task.mockReturnValue(new Promise(resolve => (end = resolve)))
  const go = openOrder()
  await vi.waitFor(() => expect(task).toHaveBeenCalledOnce())
  await go('/home', 'home')
  await go(-1, 'order')
  await go(1, 'home')
  end(outcome)
  await go(-1, 'order')
  expect(task).toHaveBeenCalledTimes(runs)
})
