import type { Page } from '@playwright/test'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

const dialog = (page: Page) => page.getByRole('dialog')
const amount = (page: Page) => dialog(page).getByLabel('Amount')

async function openFund(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/home/novice')
  await expect(page.locator('.hero')).toHaveText('12480.5 ZTK')
}

test('a deposit pays what was typed into the fund, and the page shows the new balance', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await expect(dialog(page)).toContainText('(Balance 58204.16832 ZTK)')
  const send = dialog(page).getByRole('button', { name: 'Deposit now' })
  for (const [typed, error] of [
    ['', 'Enter the amount'],
    ['0', 'Enter the amount'],
    ['1,5', 'Enter the amount'],
  ] as const) {
    await amount(page).fill(typed)
    await send.click()
    await expect(dialog(page).getByRole('alert')).toContainText(error)
    await expect(amount(page)).toHaveValue(typed)
  }
  await amount(page).fill('1000.29')
  await expect(dialog(page).getByRole('alert')).toHaveCount(0)
  await expectAccessible(page)
  await send.dblclick()

  await expect(dialog(page).locator('.hero')).toHaveText(/1,000.29\sZTK/)
  await expect(dialog(page)).toContainText('zorb-main')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.locator('.hero')).toHaveText('13480.79 ZTK')
  expect(await world.control('desk.unassigned')).toEqual([])
})

test('a deposit pays the chosen locked asset; the next opening starts with the free one', async ({ page }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await dialog(page).getByLabel('From').selectOption('ZTK-LockedⅡ')
  await expect(dialog(page)).toContainText('(Balance 1200 ZTK-LockedⅡ)')
  await expect(dialog(page)).toContainText('(Balance 1000.25 ZTK-LockedⅡ)')
  await dialog(page).getByRole('button', { name: 'All' }).click()
  await expect(amount(page)).toHaveValue('1,200')
  await dialog(page).getByRole('button', { name: 'Deposit now' }).click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('2200.25 ZTK-LockedⅡ')).toBeVisible()

  await page.getByRole('button', { name: 'Deposit' }).click()
  await expect(dialog(page).getByLabel('From')).toHaveValue('1.3.4346')
  await expect(amount(page)).toHaveValue('1,200')
})

test('an error before the confirm dialog shows in the form, which keeps its values', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await amount(page).fill('25')
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'refuse', text: 'Closed', times: 1 })
  const send = dialog(page).getByRole('button', { name: 'Deposit now' })
  await send.click()
  await expect(dialog(page).getByRole('alert')).toContainText('Closed')
  await expect(amount(page)).toHaveValue('25')
  await send.click()
  await expect(dialog(page).locator('.hero')).toHaveText(/25\sZTK/)
})
