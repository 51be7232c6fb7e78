import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { useState } from 'react'
import { createMemoryRouter, generatePath, RouterProvider } from 'react-router'
import { expect, test, vi } from 'vitest'
import { requireAccount } from './requireAccount'
import { screenRoutes } from './routeObjects'
import { type RouteRow, routes } from './routes'

interface Page {
  address: string
  returnTo: string
}

function accountPages(rows: readonly RouteRow[], parent = ''): Page[] {
  return rows.flatMap(({ path, needsAccount, children = [] }) => {
    const pattern = `${parent}/${path}`
    const params = new Proxy({}, { get: () => 'x&7' })
    const address = `${generatePath(pattern, params)}?amount=5`
    const returnTo = typeof needsAccount === 'object' ? needsAccount.returnTo : address
    return [...(needsAccount ? [{ address, returnTo }] : []), ...accountPages(children, pattern)]
  })
}

const send = vi.fn()
vi.stubGlobal('fetch', send)
vi.stubGlobal('WebSocket', send)
vi.stubGlobal('localStorage', memoryStorage(new Map()))
// The router listens to the page.
vi.stubGlobal('addEventListener', () => {})

test.each(accountPages(routes))(
  'a visitor at $address logs in before anything is sent, and comes to $returnTo',
  async page => {
    const login = { path: '/accountLogin', element: 'login' }
    const router = createMemoryRouter([login, ...screenRoutes], {
      initialEntries: ['/', page.address],
      initialIndex: 1,
    })
    const drawing = drawText(<RouterProvider router={router} />)
    await vi.waitFor(() => expect(drawing.text()).toBe('login'), 50_000)
    expect(router.state.location.state).toBe(page.returnTo)
    expect(send).not.toHaveBeenCalled()
    drawing.remove()
  },
)

function Typed({ account }: { account: string }) {
  const [typed] = useState(`typed by ${account}`)
  return typed
}

test('nothing typed for one account is left for another', async () => {
  AccountActions.setCurrentAccount('harbor-7')
  const drawing = drawText(
    <RouterProvider router={createMemoryRouter([{ path: '/', Component: requireAccount(Typed) }])} />,
  )
  expect(drawing.text()).toBe('typed by harbor-7')
  AccountActions.setCurrentAccount('marble-21')
  await vi.waitFor(() => expect(drawing.text()).toBe('typed by marble-21'))
  drawing.remove()
})

test('a screen that takes an account cannot stand in a row without a login', () => {
  const screen = async () => ({ default: ({ account }: { account: string }) => account })
  const row: RouteRow = { path: 'share', screen, needsAccount: true }
  // @ts-expect-error: `needsAccount` is missing
  const open: RouteRow = { path: 'share', screen }
  expect(open).not.toEqual(row)
})
