import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { brook, logIn } from './logIn'

test.use({ locale: 'en-US', hasTouch: true })

/** Moves a finger down by `distance` px, and lifts it. */
async function pullDown(page: Page, distance: number): Promise<void> {
  const screen = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: 150, y: 200 })
  for (let moved = 0; moved <= distance; moved += 20) await touch('touchMove', { x: 150, y: 200 + moved })
  await touch('touchEnd')
}

test('my assets follow the chain, and a pull at the top reads the accounts again', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account/myProperty')
  const coin = page.locator('section').filter({ hasText: 'BTS' })
  await expect(coin).toContainText('21,500.00231')
  await expect(page.locator('main')).not.toContainText('KVQ')
  await expectAccessible(page)
  await world.control('chain.act', {
    as: 'marble-21',
    operation: 'transfer',
    fields: { from: '1.2.1124512', to: '1.2.1124470', amount: { amount: 100_000, asset_id: '1.3.0' } },
  })
  await expect(coin).toContainText('21,501.00231')

  await pullDown(page, 80)
  await expect(page.getByText('Up to date')).toHaveCount(0)
  await expectBriefly(page, /Up to date/, () => pullDown(page, 160))
  await expect(page.getByText('Up to date')).toHaveCount(0)
  await expect(coin).toContainText('21,501.00231')
})

test('the total shows for an account with a single coin too', async ({ page }) => {
  await logIn(page, brook)
  for (const address of ['account/myProperty', 'financial']) {
    await page.goto(`/#/${address}`)
    await expect(page.locator('header div.amount')).toHaveText(/^80\sUSDT$/)
  }
})

test('an account whose only coin is not listed sees what it is worth', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('_vantrix_wallet__hiddenAssets', '["1.3.4344"]'))
  await logIn(page, brook)
  await page.goto('/#/account/myProperty')
  await expect(page.getByText('coins not listed here')).toBeVisible()
  await expect(page.locator('main .hero')).toHaveText(/^80\sUSDT$/)
})

test('my assets lead to receiving, to sending and to the coins not listed there, and back', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/account/myProperty')
  for (const [link, address] of [
    ['Receive', /collectionAddress$/],
    ['Send', /transfer$/],
    ['coins not listed here', /balance$/],
  ] as const) {
    await page.getByRole('link', { name: link }).click()
    await expect(page).toHaveURL(address)
    await page.getByRole('link', { name: 'Back' }).click()
    await expect(page).toHaveURL(/account\/myProperty$/)
  }
})

test('an open order keeps its side when an older one is cancelled', async ({ page, world }) => {
  await logIn(page)
  await world.control('chain.trade', { as: 'harbor-7', sells: [20, 'ZORB.USDT'], wants: [1000, 'ZORB.ZTK'] })
  await page.goto('/#/account/orderManage')
  const order = (amount: string) => page.getByRole('listitem').filter({ hasText: amount })
  const buy = order('1,000.00000')
  const sell = order('1,200.00000')
  await expect(buy).toContainText(/Buy.*0\.0200.*20\.00/)
  await expect(sell).toContainText(/Sell.*0\.2350.*282\.00/)
  await expectAccessible(page)

  await sell.getByRole('button', { name: 'Cancel' }).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: 'Cancel' }).click()
  await expect(dialog).toHaveCount(0)
  await sell.getByRole('button', { name: 'Cancel' }).click()
  await dialog.locator('[type=submit]').click()
  await expect(sell).toHaveCount(0)
  await expect(buy).toContainText(/Buy.*0\.0200.*20\.00/)

  await page.getByRole('tab', { name: 'History' }).click()
  await expect(page.getByRole('listitem').first()).toContainText('ZTK')
})

test('a visitor has no open orders', async ({ page }) => {
  await page.goto('/#/account/orderManage')
  await expect(page.getByText('No open orders')).toBeVisible()
})

test('assets and orders fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const [address, mark] of [
      ['myProperty', 'section'],
      ['orderManage', 'li'],
    ]) {
      await page.goto(`/#/account/${address}`)
      await expect(page.locator(`main ${mark}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :is(h2, p, li, section, button)'))).toEqual([])
    }
  })
})
