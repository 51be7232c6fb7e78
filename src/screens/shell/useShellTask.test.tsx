import 'fake-indexeddb/auto'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { useVisit } from '@ui/useVisit'
import { createMemoryRouter, RouterProvider } from 'react-router'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import type { World } from '../../../sandbox/world'
import { useShellTask } from './useShellTask'

const address = '/cancelOrders/1.7.900001'
const task = vi.fn(() =>
  sendTransfer({ from_account: 'harbor-7', to_account: 'marble-21', amount: 5n, asset: '1.3.0' }),
)

function Page() {
  return <Order key={useVisit()} />
}
function Order() {
  useShellTask(task)
  return 'order'
}

const phase = () => TransactionConfirmStore.getState().slot.phase
const until = (wanted: string) => vi.waitFor(() => expect(phase()).toBe(wanted), 10_000)

let world: World
beforeAll(async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  world = await joinWorld('shell')
  await openKeysOf('harbor-7', 'quiet-lantern-19')
  AccountActions.setCurrentAccount('harbor-7')
  // The router listens to the page.
  vi.stubGlobal('addEventListener', () => {})
})
afterAll(() => leaveWorld(world))

let drawing: ReturnType<typeof drawText>
afterEach(() => {
  TransactionConfirmActions.close()
  drawing.remove()
  task.mockClear()
})

/** Opens the order as the phone's shell does. Returns a function that navigates, and waits for the page and its effects. */
async function openOrder() {
  const routes = [
    { path: address, Component: Page },
    { path: '/home', element: 'home' },
  ]
  const router = createMemoryRouter(routes, { initialEntries: [address] })
  drawing = drawText(<RouterProvider router={router} />)
  await until('waiting')
  return async (to: string | number, page: 'order' | 'home') => {
    await (typeof to === 'number' ? router.navigate(to) : router.navigate(to))
    await vi.waitFor(() => expect(drawing.text()).toBe(page))
    await new Promise(resolve => setTimeout(resolve, 50))
  }
}

test('going back to an order that was sent does not ask for it again, also before its answer', async () => {
  world.chain.calls.disturb({ method: 'broadcast_transaction_with_callback', do: 'hang' })
  const go = await openOrder()
  TransactionConfirmActions.broadcast()
  await until('sending')
  await new Promise(resolve => setTimeout(resolve, 50))
  await go('/home', 'home')
  await go(-1, 'order')
  expect(task).toHaveBeenCalledOnce()
  // The same address, opened again, is another order. The first one is still being sent.
  await go(address, 'order')
  await until('waiting')
  expect(task).toHaveBeenCalledTimes(2)
  TransactionConfirmActions.broadcast()
  await until('sending')
  await new Promise(resolve => setTimeout(resolve, 50))
  await go('/home', 'home')
  await go(-1, 'order')
  expect(task).toHaveBeenCalledTimes(2)
})

test('going back to an order that was declined asks for it again', async () => {
  const go = await openOrder()
  TransactionConfirmActions.close()
  await go('/home', 'home')
  await go(-1, 'order')
  await until('waiting')
  expect(task).toHaveBeenCalledTimes(2)
})
