import type { Page } from '@playwright/test'
import { expect, type TestWorld, test } from './fixtures'
import { logIn, marble } from './logIn'
import { PhoneShell } from './shell'

test.use({ locale: 'en-US' })

const closing = { name: 'transactionClose', data: { refresh: true } }
const dialog = (page: Page) => page.getByRole('dialog')
const sent = async (world: TestWorld) =>
  (await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).flatMap(
    ({ params }) => params[1] as object,
  )

test('the shell opens an order; the user sees it all, and the shell is notified of the inclusion', async ({
  page,
  world,
}) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.goto('/#/myTransaction/zorb.ztk_zorb.usdt/0.2/50')
  await expect(dialog(page)).toContainText(/50\sZORB.ZTK/)
  await expect(dialog(page)).toContainText(/10\sZORB.USDT/)
  await expect(dialog(page)).toContainText('0.2')
  expect(await shell.calls()).toEqual([])
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
  expect(await sent(world)).toMatchObject([
    { operations: [[1, { amount_to_sell: { amount: '10000000' }, min_to_receive: { amount: '5000000' } }]] },
  ])
})

test('an order that the user declines, or that makes no sense, is not sent', async ({ page, world }) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.goto('/#/myTransaction/BTS_ZORB.USDT/0.01/100')
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
  for (const [address, error] of [
    ['BTS_ZORB.USDT/1,5/10', 'Please enter a valid amount and price'],
    ['BTS_ZORB.USDT/100/1000', /USDT/],
    ['BTS', 'There is no such market'],
    ['BTS_BTS', 'There is no such market'],
    ['BTS_NOSUCH', 'There is no such market'],
  ] as const) {
    await page.goto(`/#/myTransaction/${address.includes('/') ? address : `${address}/1/1`}`)
    await expect(page.getByText(error).last()).toBeVisible()
  }
  await expect(dialog(page)).toHaveCount(0)
  expect(await sent(world)).toEqual([])
})

test('only a user without the asset is told to deposit', async ({ page, world }) => {
  const shell = await PhoneShell.around(page)
  await world.control('services.wantCode', { account: marble.account, wanted: false })
  await logIn(page, marble)
  await page.goto('/#/myTransaction/BTS_ZORB.BTC/0.0000001/10')
  const notice = page.getByRole('alertdialog')
  await notice.getByRole('button', { name: 'Confirm' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
  await page.keyboard.press('Escape')
  await expect(notice).toHaveCount(0)
})

test('cancelling an order works the same way', async ({ page, world }) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.goto('/#/cancelOrders/1.8.1')
  await expect(page.getByText('There is no such order')).toBeVisible()
  const [amount, worth] = [
    { amount: 500_000, asset_id: '1.3.0' },
    { amount: 10_000, asset_id: '1.3.4344' },
  ]
  await world.control('chain.putObject', {
    id: '1.7.900001',
    seller: '1.2.1124470',
    for_sale: amount.amount,
    sell_price: { base: amount, quote: worth },
    expiration: '2099-01-01T00:00:00',
    deferred_fee: 0,
  })
  await page.goto('/#/cancelOrders/1.7.900001')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
  expect(await sent(world)).toMatchObject([{ operations: [[2, { order: '1.7.900001' }]] }])

  await world.control('chain.disturb', { method: 'get_required_fees', do: 'refuse', text: 'Closed' })
  await page.goto('/#/home')
  await expect(page.getByRole('navigation')).toBeVisible()
  await page.goto('/#/cancelOrders/1.7.900001')
  await expect(page.getByText(/Closed/)).toBeVisible()
  expect(await shell.calls()).toEqual([closing])
})

test('each opening of an address asks for its order, and so does going back, unless it was sent', async ({
  page,
  world,
}) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  const order = '/#/myTransaction/ZORB.ZTK_ZORB.USDT/0.2/50'
  const requests = async () => (await world.control('chain.calls', { method: 'get_required_fees' })).length
  const decline = () => dialog(page).getByRole('button', { name: 'cancel' }).click()
  const leave = async () => {
    await page.goto('/#/home')
    await expect(page.getByRole('navigation')).toBeVisible()
  }
  await page.goto(order)
  await decline()
  await expect(dialog(page)).toHaveCount(0)
  await page.goto(order)
  await decline()
  await leave()
  await page.goBack()
  // Neither the node's notice nor the blocks show the app that the order is included.
  await world.control('chain.holdNotices')
  await world.control('chain.disturb', { method: 'get_block', do: 'hang' })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect.poll(() => sent(world)).toHaveLength(1)
  const requestsBefore = await requests()

  await leave()
  await page.goBack()
  await expect(page.getByRole('navigation')).toHaveCount(0)
  // The answer of the node comes after a question would have been asked.
  await world.control('chain.holdNotices', { held: false })
  await expect.poll(() => shell.calls()).toEqual([closing, closing, closing])
  expect(await requests()).toBe(requestsBefore)
  // A script opens the address in the same history entry.
  await page.evaluate(() => location.assign(location.href))
  await expect(dialog(page)).toBeVisible()
})

test('the shell is notified about the open page only, also when its password dialog is closed', async ({ page }) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.goto('/#/myTransaction/ZORB.ZTK_ZORB.USDT/0.2/50')
  await expect(dialog(page)).toContainText(/50\sZORB.ZTK/)
  await page.goto('/#/myTransaction/ZORB.ZTK_ZORB.USDT/0.2/70')
  await expect(dialog(page)).toContainText(/70\sZORB.ZTK/)
  expect(await shell.calls()).toEqual([])
  // The keys are gone.
  await page.reload()
  await dialog(page).getByLabel('password').fill('quiet')
  await dialog(page).getByRole('button', { name: 'close' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
})

test('an order asks nothing over the next page that the shell opens, also while that loads', async ({
  page,
  world,
}) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.route(/MyProperty/, () => {})
  const fees = { method: 'get_required_fees' } as const
  await world.control('chain.disturb', { ...fees, do: 'hang' })
  await page.goto('/#/myTransaction/ZORB.ZTK_ZORB.USDT/0.2/50')
  await expect.poll(() => world.control('chain.calls', fees)).not.toEqual([])
  await page.goto('/#/account/myProperty')
  await expect(page.getByRole('heading', { name: 'My assets' })).toBeVisible()
  await world.control('chain.calm')
  // The hidden page shows its way back to the shell once its order has ended.
  await expect(page.getByText('Close')).toBeAttached()
  await expect(dialog(page)).toHaveCount(0)
  expect(await shell.calls()).toEqual([])
})

test('an order whose result is late leaves a page that leads back to the shell', async ({ page, world }) => {
  const shell = await PhoneShell.around(page)
  await logIn(page)
  await page.goto('/#/myTransaction/ZORB.ZTK_ZORB.USDT/0.2/50')
  await world.control('chain.holdNotices')
  await world.control('chain.disturb', { method: 'get_block', do: 'hang' })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect.poll(() => sent(world)).toHaveLength(1)
  await page.reload()
  await expect(page.getByRole('main').getByRole('button', { name: 'Close' })).toBeVisible()
  expect(await shell.calls()).toEqual([])
  await page.getByRole('main').getByRole('button', { name: 'Close' }).click()
  await expect.poll(() => shell.calls()).toEqual([closing])
})
