import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'
import { logIn } from './logIn'

/** The link to the home page, in English once the services have answered. */
const frame = (page: Page) => page.getByRole('link', { name: 'Home' })
const sum = (counts: Readonly<Record<string, number>>) =>
  Object.values(counts).reduce((total, count) => total + count, 0)

test('the first start measures all nodes and takes the fastest; the fifth measures again', async ({ page, world }) => {
  const start = async (open: () => Promise<unknown>, node: string) => {
    await open()
    await expect(frame(page)).toBeVisible()
    await expect.poll(async () => (await world.control('sockets.count')).open).toEqual({ [node]: 1 })
    return sum((await world.control('sockets.count')).attempts)
  }
  /** Makes all nodes but one slow to log in. */
  const favour = async (node: number) => {
    await world.control('chain.calm')
    for (const other of [1, 2, 3, 4, 5, 6].filter(number => number !== node)) {
      await world.control('chain.disturb', { method: 'login', address: `/ws/${other}`, do: 'delay', ms: 2500 })
    }
  }

  await favour(1)
  expect(await start(() => page.goto('/'), '/ws/1')).toBe(7)
  await world.control('chain.calm')
  await page.evaluate(() => {
    const apiServer = `${location.origin.replace('http', 'ws')}/ws/5`
    localStorage.setItem('_vantrix_wallet__settings_v3', JSON.stringify({ apiServer }))
  })
  for (const attempts of [8, 9, 10]) expect(await start(() => page.reload(), '/ws/5')).toBe(attempts)
  await favour(2)
  expect(await start(() => page.reload(), '/ws/2')).toBe(17)
})

test.describe('on a phone that knows its nodes', () => {
  test.beforeEach(({ page }) =>
    page.addInitScript(() => {
      const node = `${location.origin.replace('http', 'ws')}/ws/2`
      localStorage.setItem('_vantrix_wallet__apiLatencies', JSON.stringify({ [node]: 50 }))
    }),
  )

  const balance = (page: Page) => page.getByRole('cell', { name: /^12,480.3521/ })

  test('the balance shows after two answers in a row, however late each of them is', async ({ page, world }) => {
    const asked = async (method: string) => (await world.control('chain.calls', { method })).length
    /** Sends the answers that are held, and holds all later ones. */
    const answer = () => world.control('chain.disturb', { method: '*', do: 'delay', ms: 60_000 })
    await logIn(page)
    await page.goto('/#/balance')
    await expect(balance(page)).toBeVisible()
    const [logins, reads] = [await asked('history'), await asked('get_full_accounts')]
    await answer()
    await page.reload({ waitUntil: 'commit' })
    await expect.poll(() => asked('history')).toBe(logins + 1)
    await answer()
    await expect.poll(() => asked('get_full_accounts')).toBe(reads + 1)
    await answer()
    await expect(balance(page)).toBeVisible()
  })

  test('nothing that a node of a wrong chain answers is shown or stored', async ({ page, world }) => {
    const sockets = async () => (await world.control('sockets.count')).open
    const chainId = { method: 'get_chain_id', address: '/ws/1' } as const
    await logIn(page)
    await page.goto('/#/balance')
    await expect(balance(page)).toBeVisible()

    await world.control('chain.disturb', { ...chainId, do: 'answer', body: 'f'.repeat(64) })
    await world.control('chain.disturb', { ...chainId, do: 'hang' })
    // On this chain the user has no account.
    await world.control('chain.disturb', { method: 'get_full_accounts', address: '/ws/1', do: 'answer', body: [] })
    await world.control('endpoint.disturb', { path: '/ws/*', do: 'hang' })
    await world.control('endpoint.disturb', { path: '/ws/1', do: 'delay', ms: 0 })
    const reads = async () => (await world.control('chain.calls', { method: 'get_full_accounts' })).length
    const before = await reads()
    await page.reload()
    await expect.poll(reads).toBe(before + 1)
    await world.control('chain.disturb', { ...chainId, do: 'delay', ms: 0 })
    await expect.poll(sockets).toEqual({})
    await expect(page.getByText('This user does not exist')).toHaveCount(0)
    await world.control('endpoint.calm')
    await expect(balance(page)).toBeVisible()
    expect(Object.keys(await sockets())).not.toContain('/ws/1')
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('ffff')
  })

  test('a wrong clock is told however late the node answers, and the app comes alive once it is right', async ({
    page,
    world,
  }) => {
    const notice = page.getByText(/^No current data/)
    await page.clock.install()
    await world.control('chain.lagBehind', { ms: 90_000 })
    await world.control('chain.disturb', { method: 'login', do: 'hang' })
    await page.goto('/')
    await page.clock.fastForward(1000)
    await expect(frame(page)).toBeVisible()
    await world.control('chain.calm')
    await expect(notice).toBeVisible()
    await expect(frame(page)).toHaveCount(0)
    await world.control('chain.lagBehind', { ms: 0 })
    await page.clock.fastForward(6000)
    await expect(frame(page)).toBeVisible()
    await expect(notice).toHaveCount(0)
  })

  test('another node takes over when the first is lost, in one attempt at a time', async ({ page, world }) => {
    const subscriptions = async () => (await world.control('chain.calls', { method: 'set_subscribe_callback' })).length
    await page.goto('/')
    await expect.poll(subscriptions).toBe(1)
    await world.control('endpoint.disturb', { path: '/ws/1', do: 'refuse' })
    await world.control('sockets.cut')
    await expect.poll(subscriptions).toBe(2)
    const { open, mostWaiting } = await world.control('sockets.count')
    expect(open).toEqual({ '/ws/2': 1 })
    expect(mostWaiting).toBe(1)
  })

  for (const [change, happen] of [
    ['the user returns', () => void document.dispatchEvent(new Event('visibilitychange'))],
    [
      'the phone goes from Wi-Fi to the mobile network',
      () => {
        const { connection = new EventTarget() } = navigator
        Object.defineProperty(connection, 'type', { value: 'cellular' })
        connection.dispatchEvent(new Event('change'))
      },
    ],
  ] as const) {
    test(`when ${change}, a connection that has gone silent is replaced`, async ({ page, world }) => {
      const sockets = async () => Object.keys((await world.control('sockets.count')).open)
      await page.clock.install()
      await page.goto('/')
      await expect(frame(page)).toBeVisible()
      await expect.poll(sockets).toEqual(['/ws/1'])
      await world.control('chain.disturb', { method: '*', address: '/ws/1', do: 'hang' })
      await page.evaluate(happen)
      const later = async () => {
        await page.clock.fastForward(1000)
        return sockets()
      }
      await expect.poll(later).toEqual(['/ws/2'])
    })
  }

  test('what was typed outlives a lost connection', async ({ page, world }) => {
    await logIn(page)
    await page.goto('/#/transfer?to=marble-21')
    const memo = page.getByRole('textbox', { name: /memo|备注/ })
    await memo.fill('rent for May')
    await world.control('endpoint.disturb', { path: '/ws/*', do: 'refuse' })
    const before = sum((await world.control('sockets.count')).attempts)
    await world.control('sockets.cut')
    await expect.poll(async () => sum((await world.control('sockets.count')).attempts)).toBeGreaterThan(before)
    await world.control('endpoint.calm')
    await expect.poll(async () => sum((await world.control('sockets.count')).open)).toBe(1)
    await expect(memo).toHaveValue('rent for May')
    await world.control('chain.act', {
      as: 'marble-21',
      operation: 'transfer',
      fields: { from: '1.2.1124512', to: '1.2.1124470', amount: { amount: 100_000, asset_id: '1.3.0' } },
    })
    await expect(page.getByRole('button', { name: /21,501.00231/ })).toBeVisible()
  })

  test('without any node the app starts, says so, and comes alive by itself', async ({ page, world }) => {
    await world.control('endpoint.disturb', { path: '/ws/*', do: 'refuse' })
    await page.clock.install()
    await page.goto('/')
    await expect(frame(page)).toBeVisible()
    await page.clock.fastForward(6000)
    const notice = page.getByText(/^The node .* cannot be reached/)
    await expect(notice).toHaveCount(1)
    await page.clock.fastForward(30_000)
    await expect(notice).toHaveCount(1)
    await expect(notice).not.toContainText('ws://')
    await world.control('endpoint.calm')
    const open = async () => {
      await page.clock.fastForward(1000)
      return sum((await world.control('sockets.count')).open)
    }
    await expect.poll(open).toBe(1)
    await expect(notice).toHaveCount(0)
    expect((await world.control('sockets.count')).mostWaiting).toBe(1)
  })
})
