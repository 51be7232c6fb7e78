import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage, speak } from './language'
import { openScreen } from './openScreen'

test.beforeEach(({ page }) => speak(page, 'en'))

/** Texts of the app itself. */
const pagesToRead = ['home/digInfo', 'account/aboutUs', 'aboutWallet']

const slide = (page: Page, name: string) => page.getByRole('link', { name })

test('a visitor sees the figures, the news and the links to the products, and is asked for nothing', async ({
  page,
  world,
}) => {
  await page.goto('/')
  await expect(slide(page, 'Platform income today')).toContainText('0.03817254 BTC')
  await expect(slide(page, 'Platform income yesterday')).toContainText('0.04126901 BTC')
  await expect(slide(page, 'Yesterday’s mining')).toContainText('1284.5 ZTK')
  await expect(page.getByRole('link', { name: 'Beware of false support staff' })).toBeAttached()
  await expectAccessible(page)

  const wantLogin = { status: 200, body: { code: '7', msg: '', data: null } }
  await world.control('endpoint.disturb', { path: '/api/*', do: 'answer', ...wantLogin })
  const replies = ['collect', 'earn', 'announcement'].map(path => page.waitForResponse(new RegExp(`${path}\\?`)))
  await page.reload()
  await Promise.all(replies)
  await expect(slide(page, 'Platform income today')).toContainText('-- BTC')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await world.control('endpoint.calm')
  await page.getByRole('link', { name: 'Price game' }).click()
  await expect(page).toHaveURL(/#\/game$/)
  await page.goBack()
  await page.getByRole('link', { name: 'Trade on a computer' }).click()
  await expect(page.getByRole('main')).toHaveText(new URL(page.url()).host)
  await page.goBack()
  await page.getByRole('link', { name: 'Starter funds' }).click()
  await expect(page).toHaveURL(/accountLogin/)
})

test('the figures turn by themselves, and stand still for users who prefer reduced motion', async ({ page }) => {
  const isShown = expect.poll(() => slide(page, 'Yesterday’s mining').evaluate(one => one.getBoundingClientRect().left))
  await page.goto('/')
  await isShown.toBeLessThan(100)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.reload()
  await expect(page.locator('main li').first()).toBeVisible()
  expect(await page.evaluate(() => document.getAnimations().length)).toBe(0)
})

test('an announcement stands with its own text, however fast the user turns and however late the text comes', async ({
  page,
  world,
}) => {
  await page.goto('/#/home/broadcast/1047/0')
  const main = page.getByRole('main')
  await expect(main).toContainText('Dear user')
  await expect(main.getByRole('link')).toHaveText(['NextETC can now be deposited and withdrawn'])
  await world.control('endpoint.disturb', { path: '/sysArticle/1046', do: 'hang' })
  const isAsked = page.waitForRequest(/sysArticle\/1046/)
  await main.getByText('ETC can now').click()
  await isAsked
  await expect(main).not.toContainText('Dear user')
  await main.getByText('Beware of false').click()
  await expect(main).toContainText('never ask')
  const late = page.waitForResponse(/sysArticle\/1046/)
  await world.control('endpoint.calm')
  await late
  await expect(main).toContainText('never ask')
  await expect(main).not.toContainText('Minimum deposit')
  // Markup in it is text.
  await main.getByText('ETC can now').click()
  await expect(main).toContainText('<b>Minimum deposit:</b> 0.5 ETC')
  await expectAccessible(page)

  await page.goto('/#/home/broadcast/..%2Fbtsaccount/0')
  await expect(main).toContainText('does not exist or was deleted')

  await world.control('endpoint.disturb', { path: '/sysArticle/1047', do: 'refuse', text: 'Try later', times: 1 })
  await page.goto('/?again#/home/broadcast/1047/0')
  await expect(main).toContainText('Try later')
  await main.getByRole('button', { name: 'Load again' }).click()
  await expect(main).toContainText('Dear user')

  await world.control('endpoint.disturb', { path: '/api/*', do: 'answer', body: { code: '1', data: null } })
  await page.reload()
  await expect(main).toHaveText('Nothing here yet')
})

test('reports show what the services sent, and nothing for zero', async ({ page, world }) => {
  await page.goto('/#/home/yesterday')
  await expect(page.getByRole('main')).toContainText('0.04126901 BTC')
  await expect(page.getByRole('row', { name: 'ZDV' })).toContainText('0.00414942')
  await expect(page.getByRole('row', { name: 'RMC' })).toHaveText('RMC')
  await expectAccessible(page)
  await world.control('endpoint.disturb', { path: '/dayDetail', do: 'cut' })
  await page.reload()
  await expect(page.getByRole('main')).toContainText('-- BTC')
  await expect(page.getByRole('row')).toHaveCount(1)
  const again = page.getByRole('button', { name: 'Load again' })
  await expect(again).toBeVisible()
  await world.control('endpoint.disturb', { path: '/dayDetail', do: 'refuse', text: 'Not today' })
  await again.click()
  await expect(page.getByRole('main')).toContainText('Not today')
  // A visitor has nothing to unlock.
  await world.control('endpoint.disturb', { path: '/dayDetail', do: 'answer', body: { code: '6' } })
  await again.click()
  await expect(page.getByRole('main')).toContainText('The service refused this request')
  await world.control('endpoint.calm')
  await again.click()
  await expect(page.getByRole('main')).toContainText('0.04126901 BTC')
})

test('a new user reads about the wallet, and is back at the registration', async ({ page }) => {
  await page.goto('/#/register')
  await page.getByRole('link', { name: 'About this wallet' }).click()
  await expect(page.getByRole('heading', { name: 'How your wallet works' })).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page).toHaveURL(/register$/)
  for (const address of pagesToRead) {
    await openScreen(page, address)
    await expect(page.locator('main p').first()).toBeVisible()
    await expectAccessible(page)
  }
  // No page of the app came before an address that is typed.
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page).toHaveURL(/#\/$/)
})

test('the home page and what it leads to fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await inEveryLanguage(page, async () => {
    await page.goto('/#/home')
    await expect(page.locator('main h2').first()).toBeVisible()
    // Long titles of announcements end in "…"; the slides reach beyond the page.
    expect(await cutOff(page.locator('main :is(h2, p, button, .text-button, .amount)'))).toEqual([])
    for (const address of [
      'home/today',
      'home/yesterday',
      'home/return',
      'home/broadcast/1046/1',
      'c2c',
      ...pagesToRead,
    ]) {
      await openScreen(page, address)
      await expect(page.locator('main :is(tbody, time, section, article)').first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :not(.for-screen-readers)'))).toEqual([])
    }
  })
})
