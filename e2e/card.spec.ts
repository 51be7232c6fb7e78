import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { harbor, logIn } from './logIn'

test.use({ locale: 'en-US' })

/** Her card waits for its activation. */
const pebble = { account: 'pebble-3', password: 'narrow-bridge-27' }
const home = '/#/account/creditCard'

test('a payment tops the card up, and the next visit shows the new balance', async ({ page, world }) => {
  await logIn(page)
  await page.goto(home)
  await expect(page.getByText('Card balance')).toBeVisible()
  const balance = page.locator('main .hero')
  await expect(balance).toHaveText('3842.16 ZTK')
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  const dialog = page.getByRole('dialog')
  const amount = dialog.getByLabel('Amount')
  const send = dialog.getByRole('button', { name: 'Deposit now' })
  for (const [typed, error] of [
    ['0', 'Enter the amount'],
    ['99.99', 'The least is 100 ZTK'],
  ] as const) {
    await amount.fill(typed)
    await send.click()
    await expect(dialog.getByRole('alert')).toContainText(error)
  }
  await amount.fill('150.29')
  await send.click()
  await expect(dialog.locator('.hero')).toHaveText(/150.29\sZTK/)
  await expect(dialog).toContainText('zorb-main')
  await expect(dialog.getByText('15', { exact: true })).toBeVisible()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText(/150.29\sZTK sent to zorb-main/).first()).toBeVisible()
  expect(await world.control('desk.unassigned')).toEqual([])
  await page.getByRole('link', { name: 'Card statement' }).click()
  await page.goBack()
  await expect(page.getByText('Card balance')).toBeVisible()
  await expect(balance).toHaveText('3992.45 ZTK')
})

test('a failed card can be loaded again, and the next user sees nothing of it', async ({ page, world }) => {
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'debitcard/info', do: 'cut' })
  await page.goto(home)
  await expect(page.getByText('Your card could not be loaded')).toBeVisible()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  const number = await world.control('services.setCard', { account: harbor.account })
  await expect(page.getByText(number)).toBeVisible()
  const stored = () => page.evaluate(() => JSON.stringify(localStorage))
  expect((await stored()).replaceAll(' ', '')).not.toContain(number.replaceAll(' ', ''))

  await world.control('endpoint.disturb', { path: 'debitcard/info', do: 'hang' })
  await page.reload()
  await expect(page.getByText(`×××× ×××× ×××× ${number.slice(-4)}`)).toBeVisible()
  await logIn(page, pebble)
  await page.goto(home)
  await expect(page.getByText('×××× ×××× ×××× ××××')).toBeVisible()
  expect(await stored()).not.toContain(number.slice(-4))
  await world.control('endpoint.calm')
  await expect(page.getByRole('link', { name: 'Activate card' })).toBeVisible()
})
