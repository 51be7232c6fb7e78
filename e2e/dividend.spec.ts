import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { harbor, logIn, sendLogin } from './logIn'
import { openScreen } from './openScreen'

test.use({ locale: 'en-US' })

const dialog = (page: Page) => page.getByRole('dialog')
const amount = (page: Page) => dialog(page).getByLabel('Amount')
const orders = (page: Page) => page.locator('main li')

async function openWallet(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/account/zdvDividend')
  await expect(page.getByText('1640.5 ZDV')).toBeVisible()
}

test('ZDV are paid in and out again; the wallet shows the new balance', async ({ page, world }) => {
  await openWallet(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  const deposit = dialog(page).getByRole('button', { name: 'Deposit' })
  await expect(dialog(page).locator('strong').first()).toHaveText('Wallet account')
  for (const [typed, error] of [
    ['0', 'Enter the amount'],
    ['1,5', 'Enter a valid amount'],
    ['.5', 'Enter a valid amount'],
  ] as const) {
    await amount(page).fill(typed)
    await deposit.click()
    await expect(dialog(page).getByRole('alert')).toContainText(error)
  }
  await expectAccessible(page)
  await amount(page).fill('5.5')
  await deposit.dblclick()
  await expect(dialog(page).locator('.hero')).toHaveText(/5.5\sZORB.ZDV/)
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.locator('main .hero')).toHaveText('1646 ZDV')
  await page.getByRole('button', { name: 'Withdraw' }).click()
  const withdraw = dialog(page).getByRole('button', { name: /Withdraw|Submitting/ })
  await amount(page).fill('1.123456')
  await withdraw.click()
  await expect(dialog(page).getByRole('alert')).toContainText('At most five decimals')
  await amount(page).fill('99999')
  await withdraw.click()
  await expect(page.getByText('The balance is too small.')).toBeVisible()
  await amount(page).fill('46')
  await withdraw.dblclick()
  await expect(page.getByText('Your withdrawal is on its way')).toBeVisible()
  await expect(page.locator('.hero')).toHaveText('1600 ZDV')
  expect(await world.control('desk.unassigned')).toEqual([])
})

test('money moves only once the wallet has been read', async ({ page, world }) => {
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'balanceList', do: 'cut' })
  await page.goto('/#/account/zdvDividend')
  const again = page.getByRole('button', { name: 'Load again' })
  const deposit = page.getByRole('button', { name: 'Deposit' })
  await expect(again).toBeVisible()
  await expect(deposit).toBeDisabled()
  await world.control('endpoint.calm')
  await again.click()
  await deposit.click()
  await expect(dialog(page)).toContainText('(Balance 1640.5 ZDV)')
})

test('a product is bought once, runs for a quarter and is then settled', async ({ page, world }) => {
  await openWallet(page)
  await page.getByRole('link', { name: 'Buy dividends' }).click()
  await expect(page.getByRole('button', { name: 'Buy' })).toBeDisabled()
  await page.getByRole('link', { name: 'Buy' }).first().click()
  const paid = page.getByRole('textbox', { name: 'Amount' })
  const submit = page.getByRole('button', { name: 'Submit' })
  await expect(paid).toHaveAttribute('placeholder', '1,640.5')
  await page.getByRole('checkbox').check()
  await paid.fill('150')
  await submit.click()
  await expect(page.getByText('Not a valid amount')).toBeVisible()
  await expectAccessible(page)
  await paid.fill('700')
  await submit.dblclick()
  await expect(page.getByText('Your purchase is complete.')).toBeVisible()
  await paid.fill('')
  await expect(paid).toHaveAttribute('placeholder', '940.5')

  const order = orders(page).filter({ hasText: '700' })
  await page.goto('/#/account/zdvOrder')
  await expect(order).toContainText('Paid at term')
  await page.getByText('How dividends work').click()
  await expect(page.getByText('run by the quarter')).toBeVisible()
  await expectAccessible(page)
  await world.control('clock.advance', { ms: 93 * 86_400_000 })
  await page.reload()
  await expect(page.getByRole('tab', { name: 'Open orders' })).toBeVisible()
  await expect(order).toHaveCount(0)
  await page.getByRole('tab', { name: 'Past orders' }).click()
  await expect(order).toContainText(/^Payout751.1Redeemed.*Return7.3%/)
})

test('the bill loads ten rows at a time, each once', async ({ page }) => {
  await openWallet(page)
  await page.getByRole('link', { name: 'Ledger' }).click()
  const more = page.getByRole('button', { name: 'Show more' })
  await expect(orders(page)).toHaveCount(10)
  await more.dblclick()
  await expect(orders(page)).toHaveCount(20)
  await more.click()
  await expect(more).toHaveCount(0)
  const rows = await orders(page).allTextContents()
  expect(rows.length).toBeGreaterThan(20)
  expect(new Set(rows).size).toBe(rows.length)
})

test('a visitor reads the products; buying leads to the login and then to the wallet', async ({ page }) => {
  await page.goto('/#/account/buyDividend')
  await page.getByRole('link', { name: 'Buy' }).first().click()
  await expect(page).toHaveURL(/accountLogin/)
  await sendLogin(page, harbor)
  await expect(page).toHaveURL(/zdvDividend/)
})

test('the dividend pages and their dialogs fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const [screen, ready] of [
      ['zdvOrder', 'li'],
      ['zdvFinalRecord', 'li'],
      ['buyDividend', 'li'],
    ] as const) {
      await openScreen(page, `account/${screen}`)
      await expect(page.locator(`main ${ready}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :not([role=tablist])'))).toEqual([])
    }
    await page.locator('main li a').first().click()
    await expect(page.locator('main [type=submit]')).toBeVisible()
    expect(await cutOff(page.locator('main, main :not([role=tablist], input, select, option)'))).toEqual([])
    await page.goto('/#/account/zdvDividend')
    await expect(page.locator('main nav')).toBeVisible()
    for (const place of [0, 1]) {
      await page.locator('main').getByRole('button').nth(place).click()
      await expect(dialog(page).locator('[type=submit]')).toBeInViewport({ ratio: 1 })
      expect(await cutOff(dialog(page).locator('button, strong, span'))).toEqual([])
      await page.keyboard.press('Escape')
    }
  })
})

test('the days of a term stay the same when the phone travels east with the app open', async ({ page, context }) => {
  const phone = await context.newCDPSession(page)
  const travelTo = (timezoneId: string) => phone.send('Emulation.setTimezoneOverride', { timezoneId })
  await travelTo('America/New_York')
  await logIn(page)
  await openScreen(page, 'account/zdvOrder')
  const term = orders(page).first().getByText(' – ')
  const days = await term.innerText()
  await travelTo('Asia/Tokyo')
  await page.goto('/#/account/zdvDividend')
  await expect(term).toHaveCount(0)
  await page.goto('/#/account/zdvOrder')
  await expect(term).toHaveText(days)
})
