import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'

test.use({ locale: 'en-US' })

const rows = (page: Page) => page.getByRole('tabpanel').getByRole('link')
const row = (page: Page, coin: string) => rows(page).filter({ hasText: new RegExp(`^${coin}/`) })

test('each tab lists its own markets with price and change, and a row opens the market', async ({ page, world }) => {
  await page.goto('/#/exchanging')
  await expect(rows(page)).toHaveCount(8)
  await expect(row(page, 'BTC')).toHaveText(/^BTC\/USDT[\d,.]{4,} USDT([+-]\d+\.\d\d|0\.00)%$/)
  await expectAccessible(page)

  await page.getByRole('tab', { name: 'ETH' }).click()
  await expect(rows(page)).toHaveText([/^ETC\/ETH/, /^ZTK\/ETH/])
  await page.getByRole('tab', { name: 'USDT' }).click()
  await expect(row(page, 'NORATE')).toHaveText('NORATE/USDT0 USDT0.00%')
  await row(page, 'NORATE').scrollIntoViewIfNeeded()

  await world.control('chain.trade', { as: 'harbor-7', sells: [3, 'NORATE'], wants: [6, 'ZORB.USDT'] })
  await world.control('chain.trade', { as: 'harbor-7', sells: [6, 'ZORB.USDT'], wants: [3, 'NORATE'] })
  await expect(row(page, 'NORATE')).toHaveText('NORATE/USDT2 USDT0.00%')
  await row(page, 'NORATE').click()
  await expect(page).toHaveURL(/\/deal\/NORATE_ZORB.USDT\/buy$/)
})

test('prices that cannot be read are "--", not 0, and appear as soon as they can be read', async ({ page, world }) => {
  const bitcoin = page.getByRole('listitem').filter({ hasText: 'BTC' })
  await world.control('chain.disturb', { method: 'get_market_history', do: 'refuse', text: 'Closed' })
  await page.goto('/#/markets')
  await page.getByRole('tab', { name: 'USDT' }).click()
  await expect(bitcoin).toHaveText('ZORB.BTC-- --')
  await page.goto('/#/exchanging')
  await expect(bitcoin).toHaveText(['BTC/USDT----', 'BTC/USDT-- USDT--'])
  await world.control('chain.calm')
  await expect(bitcoin).toHaveText([/^BTC\/USDT[\d,.]{4,}[+-]?[\d.]+%$/, /^BTC\/USDT[\d,.]{4,} USDT[+-]?[\d.]+%$/])
})

test('the list fits a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await inEveryLanguage(page, async () => {
    await page.goto('/#/exchanging')
    await expect(rows(page).first()).toBeVisible()
    expect(await cutOff(page.locator('main p, main li *, [role=tablist]'))).toEqual([])
  })
})

test('a list that does not arrive can be loaded again', async ({ page, world }) => {
  await world.control('endpoint.disturb', { path: 'market/exchange', do: 'cut' })
  await page.goto('/#/exchanging')
  const again = page.getByRole('button', { name: 'Load again' })
  await expect(again).toBeVisible()
  const failed = page.waitForEvent('requestfailed', request => request.url().includes('market/exchange'))
  await again.click()
  await failed
  await expect(again).toBeVisible()
  await world.control('endpoint.calm')
  await again.click()
  await expect(rows(page)).toHaveCount(8)
})

test('the older list can be filtered and sorted by the change of the day', async ({ page }) => {
  await page.goto('/#/markets')
  await page.getByRole('tab', { name: 'USDT' }).click()
  await expect(rows(page)).toHaveCount(14)
  await page.getByRole('textbox').fill('zorb.')
  await expect(rows(page)).toHaveCount(8)
  const changes = async () => {
    const texts = await rows(page).locator('.change').allInnerTexts()
    return texts.map(text => Number.parseFloat(text))
  }
  await page.getByRole('button', { name: 'increase' }).click()
  await expect(page.locator('li .skeleton')).toHaveCount(0)
  await expect(async () => {
    const shown = await changes()
    expect(shown).toEqual([...shown].sort((a, b) => b - a))
  }).toPass()
  await rows(page).first().click()
  await expect(page).toHaveURL(/\/transaction\/ZORB\.\w+_ZORB.USDT$/)
})
