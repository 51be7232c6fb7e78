import type { Page } from '@playwright/test'
import { addressOf } from '../sandbox/desk/addresses.ts'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { logIn } from './logIn'
import { openScreen } from './openScreen'

test.use({ locale: 'en-US' })

const dialog = (page: Page) => page.getByRole('dialog')
const payWith = (page: Page) => dialog(page).getByRole('combobox').last()

async function openSwap(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/account/flashExchange')
  await page.getByRole('button', { name: 'Flash exchange' }).click()
}

test('a swap is paid at the rate that the dialog shows, and the wallet grows', async ({ page, world }) => {
  await openSwap(page)
  await payWith(page).selectOption('ZTK')
  await dialog(page).getByLabel('Amount').fill('250')
  await dialog(page).getByRole('button', { name: 'Confirm' }).click()
  await expect(dialog(page).getByRole('alert')).toContainText('multiple of 100')
  await dialog(page).getByLabel('Amount').fill('300')
  await expect(dialog(page)).toContainText('22.5 ZDV')
  await expectAccessible(page)
  await dialog(page).getByRole('button', { name: 'Confirm' }).click()

  await expect(dialog(page)).toContainText('1 : 0.075')
  await expect(dialog(page)).toContainText('|22.5')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('2863', { exact: true })).toBeVisible()
  expect(await world.control('desk.unassigned')).toEqual([])
})

test('when a period ends, its swap cannot be paid any more', async ({ page, world }) => {
  await openSwap(page)
  await payWith(page).selectOption('ZTK')
  await dialog(page).getByLabel('Amount').fill('300')
  await expect(dialog(page)).toContainText('22.5 ZDV')
  await world.control('services.beginPeriod', { symbol: 'ZORB.ZDV', swapRate: 0.01 })
  await expect(dialog(page)).not.toContainText('22.5 ZDV')
  const confirm = dialog(page).getByRole('button', { name: 'Confirm' })
  await confirm.click()
  await expect(dialog(page).getByRole('alert')).toContainText('Choose the coin to pay with')
  await payWith(page).selectOption('ZTK')
  await expect(dialog(page)).toContainText('3 ZDV')
  await world.control('services.endPeriod', { symbol: 'ZORB.ZDV' })
  await expect(dialog(page)).not.toContainText('3 ZDV')
  await confirm.click()
  await expect(dialog(page).getByRole('alert')).toContainText('No exchange is open now')
})

test('a swap that waits for its confirmation is not paid after the period', async ({ page, world }) => {
  await openSwap(page)
  await payWith(page).selectOption('ZTK')
  await dialog(page).getByLabel('Amount').fill('300')
  await dialog(page).getByRole('button', { name: 'Confirm' }).click()
  const confirm = dialog(page).getByRole('button', { name: 'confirm', exact: true })
  await expect(dialog(page)).toContainText('1 : 0.075')
  await world.control('services.beginPeriod', { symbol: 'ZORB.ZDV', leftLimit: 20 })
  await confirm.click()
  await expect(page.getByRole('alertdialog')).toContainText('This period is over')
  expect(await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).toEqual([])
})

test('one confirmation sends one withdrawal to the outside, once the balance is known', async ({ page, world }) => {
  const address = addressOf('ZDV', 'flash test')
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'balanceList', do: 'refuse', times: 1 })
  await page.goto('/#/account/flash-withdraw')
  await page.getByRole('button', { name: 'Load again' }).click()
  await page.getByLabel('Withdrawal address').fill(address)
  await page.getByLabel('Amount').fill('60')
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).dblclick()
  await expect(page).toHaveURL(/flashExchange/)
  expect(await world.control('desk.payouts')).toMatchObject([{ coin: 'ZDV', address, amount: '60' }])
})

test('the ledger says of each movement what it was, how much of which coin, and the address', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/account/flash-financial-record')
  for (const [place, [type, amount, coin, address]] of [
    ['Flash exchange at 0.072', '100/7.2', 'ZTK/ZDV', '/'],
    ['From the chain account', '1000', 'ZDV', '/'],
    ['Withdrawal', '20', 'ZDV', addressOf('ZDV', 'a friend')],
    ['Deposit', '12400', 'ZTK', addressOf('ZTK', 'a friend')],
    ['To the chain account', '60', 'ZDV', '/'],
  ].entries()) {
    const record = new RegExp(`^Type ${type}Amount ${amount}Time [-:\\d ]{19}Coin ${coin}Address ${address}$`)
    await expect(page.getByRole('listitem').nth(place)).toHaveText(record)
  }
})

test('the pages of the flash exchange fit a narrow phone in every language', async ({ page }) => {
  test.slow()
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const path of ['flashExchange', 'flash-financial-record', 'flash-withdraw']) {
      await openScreen(page, `account/${path}`)
      await expect(page.locator('main .amount, main li').first()).toBeVisible()
      expect(await cutOff(page.locator('header, main').locator(':not(.for-screen-readers)'))).toEqual([])
    }
  })
})
