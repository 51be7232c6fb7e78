import type { Locator, Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expect, test } from './fixtures'
import { speak } from './language'
import { logIn } from './logIn'

test.use({ locale: 'en-US', viewport: { width: 320, height: 568 } })

/**
 * Phones can enlarge the letters of web views, but no other length. Their users can choose wide fonts, too: whatever font this
 * machine has, the digits of amounts are spaced until they are as wide as those of DejaVu or Verdana.
 */
async function enlarge(page: Page, percent = 150): Promise<void> {
  await page.addInitScript(
    percent =>
      addEventListener('DOMContentLoaded', () => {
        const style = document.createElement('style')
        style.textContent = `
        html, body { text-size-adjust: ${percent}% !important }
        .amount:not(.hero) { letter-spacing: max(0px, ${percent / 100} * 0.7em - 1ch) !important }`
        document.head.append(style)
      }),
    percent,
  )
}

/** On how many lines an element stands, without the unit or label behind its text. */
const linesOf = (text: Locator) =>
  text.evaluate(element => {
    const range = document.createRange()
    const { firstChild } = element
    range.selectNodeContents(firstChild instanceof Text ? firstChild : element)
    return new Set([...range.getClientRects()].map(({ top }) => top)).size
  })

test('letters of 150 % leave names, prices and buttons whole on a phone 320 px wide', async ({ page }) => {
  await enlarge(page)
  await logIn(page)
  for (const address of ['home/today', 'home']) {
    await page.goto(`/#/${address}`)
    await expect.poll(() => linesOf(page.getByText('0.03817254'))).toBe(1)
    expect(await cutOff(page.locator('main'))).toEqual([])
  }
  const news = page.getByRole('link', { name: 'Deposits are paused' })
  await expect(news).toBeInViewport({ ratio: 1 })
  expect(await cutOff(news)).toEqual([])

  await page.goto(`/${await news.getAttribute('href')}`)
  expect(await linesOf(page.getByRole('heading', { name: 'Announcement', exact: true }))).toBe(1)
  await page.goto('/#/account/creditCard')
  // Its icon, and a line for each word.
  expect(await linesOf(page.getByText('Card statement'))).toBe(3)

  await page.goto('/#/home/return')
  const day = page.getByRole('row').nth(1)
  await expect(day).toContainText('3442.18')
  for (const figure of (await day.getByRole('cell').all()).slice(1)) expect(await linesOf(figure)).toBe(1)

  await page.goto('/#/balance')
  expect(await linesOf(page.getByText('.3521'))).toBe(1)

  await page.goto('/#/markets')
  const name = page.getByText('HARBORGOLD')
  await expect(name).toBeVisible()
  expect(await name.evaluate(element => getComputedStyle(element).fontSize)).toBe('24px')
  expect(await linesOf(name)).toBe(1)

  await page.goto('/#/exchanging')
  const prices = page.locator('main ul').first().locator('strong')
  await expect(prices).toHaveText([/\d{3}/, /\d{3}/, /\d{3}/])
  for (const price of await prices.all()) expect(await linesOf(price)).toBe(1)
  expect(await cutOff(page.locator('main ul').first())).toEqual([])

  await page.goto('/#/account/orderManage')
  await expect(page.getByRole('button', { name: 'Cancel' }).first()).toBeInViewport({ ratio: 1 })
  await expect(page.getByText('282.000000')).toBeInViewport({ ratio: 1 })

  await page.goto('/#/game')
  const ledger = await page.getByRole('link', { name: 'Ledger' }).boundingBox()
  expect(ledger && ledger.x + ledger.width).toBeGreaterThan(290)

  await page.goto('/#/account/certification/mobileCertification')
  const phone = page.getByLabel('Mobile number')
  await phone.fill('13800138000')
  expect(await cutOff(phone)).toEqual([])

  await page.goto('/#/deal/ZORB.ZTK_ZORB.USDT/buy')
  const price = page.getByLabel('Price', { exact: true })
  await price.fill('0.21345678')
  expect(await price.evaluate(field => field.scrollWidth - field.clientWidth)).toBeLessThanOrEqual(0)
  // Wide enough for the form beside the book, but not for the book.
  await page.setViewportSize({ width: 375, height: 812 })
  await expect(page.getByText('Sell9', { exact: true })).toBeVisible()
  // Some fonts, such as Inter, have wider digits in columns than in texts.
  await page.locator('section button').evaluateAll(rows => rows.map(row => (row.style.letterSpacing = '0.03em')))
  expect(await cutOff(page.locator('section :is(p, button, button span)'))).toEqual([])
  // The book is far below the form.
  await page.getByRole('button', { name: /^Buy1 / }).click()
  await expect(price).not.toHaveValue('0.21345678')
  await expect(price).toBeInViewport({ ratio: 1 })
})

test('letters of 175 % leave the largest figures whole on a phone 510 px wide', async ({ page }) => {
  await page.setViewportSize({ width: 510, height: 568 })
  await enlarge(page, 175)
  for (const address of ['home/today', 'home']) {
    await page.goto(`/#/${address}`)
    await expect.poll(() => linesOf(page.getByText('0.03817254'))).toBe(1)
  }
})

test('the buttons of a coin move below a name that would break', async ({ page }) => {
  // Their words are short in Chinese.
  await speak(page, 'zh')
  await logIn(page)
  await page.goto('/#/account/recDraw')
  await page.addStyleTag({ content: '.name { letter-spacing: 0.5em }' })
  expect(await linesOf(page.getByText('HARBORGOLD'))).toBe(1)
})

test('a long amount moves no value off the screen', async ({ page, world }) => {
  await enlarge(page)
  // Of a coin that the account does not hold yet.
  const balance = { id: '2.5.900001', owner: '1.2.1124470', asset_type: '1.3.4363', balance: '2500000012345678' }
  await world.control('chain.putObject', balance)
  await logIn(page)
  await page.goto('/#/balance')
  await expect(page.getByRole('row', { name: '25,000,000.12345678' })).toContainText(/\d{2},\d{3},\d{3}.*USDT/)
  expect(await cutOff(page.locator('main, td'))).toEqual([])
})
