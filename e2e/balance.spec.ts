import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { harbor, logIn, sendLogin } from './logIn'

test.use({ locale: 'en-US' })

const cells = (page: Page, coin: string) =>
  page.getByRole('row', { name: new RegExp(`^[\\d,.]+\\s${coin}`) }).getByRole('cell')

/** The figures of the column of values, those in brackets too, and last the total. */
async function values(page: Page): Promise<number[]> {
  const texts = await page.locator('td:last-child .amount:not(.large)').allInnerTexts()
  return texts.map(text => Number(text.replace(/[^\d.]/g, '')))
}

test('amounts, orders, values and the total follow the chain without a reload', async ({ page, world }) => {
  await page.goto('/#/balance')
  await expect(page).toHaveURL(/accountLogin/)
  await sendLogin(page, harbor)
  await expect(page).toHaveURL(/balance/)
  const usdt = cells(page, 'USDT')
  await expect(usdt).toHaveText([/^12,480.3521\sUSDT\(915\sUSDT\)$/, /^12,480.35\sUSDT\(915\sUSDT\)$/])
  await expect(cells(page, 'NORATE')).toHaveText([/^40\sNORATE$/, /^0\sUSDT$/])
  await expect(cells(page, 'SHALLOWPOOL').last()).toHaveText(/^4\./)
  await expectAccessible(page)

  await expect(page.locator('main .skeleton')).toHaveCount(0)
  const before = await values(page)
  const total = before.pop() ?? 0
  const listed = before.reduce((sum, value) => sum + value)
  // 25,500 BTS are pledged for 600 CNY, which cost 17 BTS each.
  const bts = Number((await cells(page, 'BTS').last().innerText()).slice(0, -5)) / 21_500
  expect(Math.abs(total - listed - (25_500 - 600 * 17) * bts)).toBeLessThan(5)

  const marble = { from: '1.2.1124512', to: '1.2.1124470', amount: { amount: 100_000_000, asset_id: '1.3.4344' } }
  await world.control('chain.act', { as: 'marble-21', operation: 'transfer', fields: marble })
  await world.control('chain.trade', { as: 'harbor-7', sells: [80, 'ZORB.USDT'], wants: [1, 'NORATE'] })
  await expect(usdt).toHaveText([/^12,500.3521\sUSDT\(995\sUSDT\)$/, /^12,500.35\sUSDT\(995\sUSDT\)$/])
  await expect.poll(async () => Math.round(((await values(page)).at(-1) ?? 0) - total)).toBe(100)
})

test('the balance page has the last orders, the newest first, and a new one joins them', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/last-operate')
  const orders = page.getByRole('listitem')
  await expect(orders).toHaveCount(5)
  await expect(orders.first()).toContainText('0.13')
  await expectAccessible(page)
  await world.control('chain.trade', { as: 'harbor-7', sells: [7, 'ZORB.USDT'], wants: [2, 'NORATE'] })
  await expect(orders.first()).toContainText('NORATE')
  await expect(orders).toHaveCount(6)
})

test('the total shows when all prices are known', async ({ page, world }) => {
  await world.control('chain.disturb', { method: 'get_fill_order_history', argument: '1.3.4346', do: 'hang' })
  await logIn(page)
  await page.goto('/#/balance')
  await expect(cells(page, 'BTC').last().locator('.skeleton')).toHaveCount(0)
  await expect(page.locator('tfoot .skeleton')).toBeVisible()
  await world.control('chain.calm')
  await expect(page.locator('tfoot .skeleton')).toHaveCount(0)
  await expect(page.locator('tfoot .large')).toHaveText(/4\d,\d{3}/)
})

test('balances and last orders fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  const drawn = page.locator('header, main').locator(':not(.for-screen-readers)')
  for (const locale of ['zh', 'en', 'hant', 'jp', 'ko', 'id', 'vn']) {
    await page.evaluate(code => localStorage.setItem('_vantrix_wallet__settings_v3', `{"locale":"${code}"}`), locale)
    await page.goto('/#/balance')
    await page.reload()
    await expect(page.locator('tfoot .large')).toContainText(/4\d,\d{3}/)
    expect(await cutOff(drawn)).toEqual([])
    await page.goto('/#/last-operate')
    await expect(page.getByRole('listitem')).toHaveCount(5)
    expect(await cutOff(drawn)).toEqual([])
  }
  // This account holds millions.
  await logIn(page, { account: 'tide-runner-5', password: 'busy-market-70' })
  await page.goto('/#/balance')
  await expect(page.locator('tfoot .large')).toContainText(/\d,\d{3},\d{3}/)
  expect(await cutOff(drawn)).toEqual([])
})
