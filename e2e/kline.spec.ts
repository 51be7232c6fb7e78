import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'

test.use({ locale: 'en-US' })

const chart = (page: Page) => page.getByRole('img', { name: 'Chart' })
const lastPrice = (page: Page) => page.getByText(/^C [\d,.]+$/)
/** All figures of the touched bar: two bars can have the same volume. */
const figures = async (page: Page) => (await page.locator('main dl div').allInnerTexts()).join()

test('a market without trades says so, and its chart follows each trade', async ({ page, world }) => {
  // The web views of iPhones cannot show an element on the full screen.
  await page.addInitScript(() => {
    for (const name of ['fullscreenEnabled', 'fullscreenElement', 'exitFullscreen'])
      Reflect.deleteProperty(Document.prototype, name)
  })
  await page.goto('/#/exchanging/NORATE_ZORB.USDT/kline')
  await expect(page.getByText('No chart data yet')).toBeVisible()
  const trade = async (norate: number, usdt: number) => {
    await world.control('chain.trade', { as: 'harbor-7', sells: [norate, 'NORATE'], wants: [usdt, 'ZORB.USDT'] })
    await world.control('chain.trade', { as: 'harbor-7', sells: [usdt, 'ZORB.USDT'], wants: [norate, 'NORATE'] })
  }
  await trade(3, 6)
  await expect(lastPrice(page)).toHaveText('C 2.00')
  await expect(chart(page)).toBeVisible()
  await trade(2, 5)
  await expect(lastPrice(page)).toHaveText('C 2.50')
  await expect(page.getByText(/^H /)).toHaveText('H 2.50')
  await expect(page.getByText(/^L /)).toHaveText('L 2.00')
  await page.getByRole('link', { name: 'Sell' }).click()
  await expect(page).toHaveURL(/\/deal\/NORATE_ZORB.USDT\/sell$/)
  await expect(page.getByRole('tab', { name: 'Sell', selected: true })).toBeVisible()
})

test('each width has its bars, and drawings can be removed', async ({ page }) => {
  await page.goto('/#/exchanging/ZORB.ZTK_ZORB.USDT/kline')
  const seen = ['O –,H –,L –,C –,Vol –']
  for (const width of ['5m', '1h', '1d']) {
    await page.getByRole('tab', { name: width, exact: true }).click()
    await expect(page.getByRole('tab', { name: width, exact: true, selected: true })).toBeVisible()
    await expect(chart(page)).toBeVisible()
    // The latest bars hold the same trades in the first minutes of a day.
    await chart(page).hover({ position: { x: 100, y: 120 } })
    await expect.poll(async () => seen.includes(await figures(page))).toBe(false)
    seen.push(await figures(page))
  }
  await expectAccessible(page)

  await page.getByRole('button', { name: 'Indicators' }).click()
  await page.getByRole('button', { name: 'Trend line' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  await chart(page).click({ position: { x: 60, y: 120 } })
  const remove = page.getByRole('button', { name: 'Delete drawing' })
  // The chart takes a second tap that comes at once for a double tap.
  await expect(async () => {
    await chart(page).click({ position: { x: 200, y: 60 } })
    await expect(remove).toBeVisible({ timeout: 500 })
  }).toPass()
  await page.keyboard.press('Delete')
  await expect(remove).toBeHidden()
})

test('the hours below a quiet chart are those of the phone, also after a flight', async ({ page, context }) => {
  const phone = await context.newCDPSession(page)
  await phone.send('Emulation.setTimezoneOverride', { timezoneId: 'America/New_York' })
  await page.goto('/#/exchanging/ZORB.LTC_ZORB.USDT/kline')
  await page.getByRole('tab', { name: '5m', exact: true }).click()
  await expect(lastPrice(page)).toBeVisible()
  const picture = async () => (await chart(page).screenshot()).toString('base64')
  let before = ''
  await expect
    .poll(async () => {
      const last = before
      before = await picture()
      return before === last
    })
    .toBe(true)
  await phone.send('Emulation.setTimezoneOverride', { timezoneId: 'Asia/Tokyo' })
  await expect.poll(picture).not.toBe(before)
})

test('on a phone held sideways the page scrolls below a chart of readable height', async ({ page }) => {
  await page.setViewportSize({ width: 568, height: 320 })
  await page.goto('/#/exchanging/ZORB.ZTK_ZORB.USDT/kline')
  await expect(lastPrice(page)).toBeVisible()
  expect((await chart(page).boundingBox())?.height).toBeGreaterThan(150)
  await page.getByRole('link', { name: 'Sell' }).click()
  await expect(page).toHaveURL(/\/sell$/)
})

test('the chart shows the chosen period also after the phone has been turned', async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 812 })
  await page.goto('/#/exchanging/ZORB.ZTK_ZORB.USDT/kline')
  const firstBar = async () => {
    await chart(page).hover({ position: { x: 3, y: 100 } })
    return figures(page)
  }
  const initial = await firstBar()
  await page.getByRole('button', { name: '1w' }).click()
  await expect.poll(firstBar).not.toBe(initial)
  const first = await firstBar()
  await page.setViewportSize({ width: 812, height: 375 })
  await expect.poll(firstBar).toBe(first)
})

test('the chosen period stays, and the page fits a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const periods = page.getByRole('main').getByRole('group').getByRole('button')
  await page.goto('/#/exchanging/HARBORGOLD_ZORB.USDT/kline')
  await periods.last().click()
  await inEveryLanguage(page, async () => {
    await page.goto('/#/exchanging/HARBORGOLD_ZORB.USDT/kline')
    await expect(periods.last()).toHaveAttribute('aria-pressed', 'true')
    await expect(periods.last()).toBeInViewport({ ratio: 1 })
    expect(await cutOff(page.locator('main, main a, main p, main button, main span, header *'))).toEqual([])
  })
})
