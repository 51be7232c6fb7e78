import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { harbor, logIn, sendLogin } from './logIn'

test.use({ locale: 'en-US' })

test('a stranger finds the login in the account centre, and comes back to it', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('navigation').getByText('Account').click()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'My assets' }).click()
  await expect(page).toHaveURL(/accountLogin/)
  await page.goBack()
  await page.getByRole('link', { name: 'Log in' }).click()
  await sendLogin(page, harbor)
  await expect(page).toHaveURL(/#\/account$/)
  await expect(page.getByRole('link', { name: harbor.account })).toBeVisible()
})

test('a certified user is shown as certified, also after a restart', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account')
  await expect(page.getByText('Verified', { exact: true })).toBeVisible()
  await world.control('endpoint.disturb', { path: '/getbtsAccount', do: 'hang' })
  await page.reload()
  const badge = page.getByRole('link', { name: 'Verification' })
  await expect(badge).toBeVisible()
  await expect(page.getByText(/verified/i)).toHaveCount(0)
  await world.control('endpoint.calm')
  await page.reload()
  await expect(page.getByText('Verified', { exact: true })).toBeVisible()
})

test('after the log-out the phone knows nothing of the user', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/accountInfo')
  await expect(page.getByText('138****7741')).toBeVisible()
  await page.getByRole('button', { name: 'Log out' }).click()
  const dialog = page.getByRole('dialog')
  const boxes = dialog.getByRole('checkbox')
  await boxes.first().check()
  await dialog.getByRole('button', { name: 'Log out' }).click()
  await expect(dialog.getByRole('alert')).toHaveText('Please tick all three boxes first')
  await expectAccessible(page)
  await dialog.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('button', { name: 'Log out' }).click()
  await expect(boxes.first()).toBeChecked()
  for (const box of await boxes.all()) await box.check()
  await dialog.getByRole('button', { name: 'Log out' }).click()

  await expect(page).toHaveURL(/accountLogin/)
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(stored).not.toMatch(/harbor|"token":"\w|7741/)
  await world.control('endpoint.disturb', { path: '/getbtsAccount', do: 'hang' })
  await sendLogin(page, { account: 'tide-runner-5', password: 'busy-market-70' })
  await expect(page).not.toHaveURL(/accountLogin/)
  await page.goto('/#/accountInfo')
  await expect(page.getByText('tide-runner-5')).toBeVisible()
  await expect(page.getByText('138****7741')).toHaveCount(0)
})

test('the account centre fits a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await inEveryLanguage(page, async () => {
    await page.goto('/#/account')
    await expect(page.locator('main .status')).toBeVisible()
    expect(await cutOff(page.locator('main, main *'))).toEqual([])
  })
})
