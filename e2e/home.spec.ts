import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage, speak } from './language'

test.beforeEach(({ page }) => speak(page, 'en'))

const slide = (page: Page, name: string) => page.getByRole('link', { name })

test('a visitor sees the figures, the news and the ways to the products, and is asked for nothing', async ({
  page,
  world,
}) => {
  await page.goto('/')
  await expect(slide(page, 'Today’s allocation')).toContainText('0.03817254 BTC')
  await expect(slide(page, 'Yesterday’s allocation')).toContainText('0.04126901 BTC')
  await expect(slide(page, 'Yesterday’s mining')).toContainText('1284.5 ZTK')
  await expect(page.getByRole('link', { name: 'Beware of false support staff' })).toBeAttached()
  await expectAccessible(page)

  const wantLogin = { status: 200, body: { code: '7', msg: '', data: null } }
  await world.control('endpoint.disturb', { path: '/api/*', do: 'answer', ...wantLogin })
  const replies = ['collect', 'earn', 'announcement'].map(path => page.waitForResponse(new RegExp(`${path}\\?`)))
  await page.reload()
  await Promise.all(replies)
  await expect(slide(page, 'Today’s allocation')).toContainText('0 BTC')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.getByRole('link', { name: 'Price game' }).click()
  await expect(page).toHaveURL(/#\/game$/)
  await page.goBack()
  await page.getByRole('button', { name: 'Starter funds' }).click()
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

test('the home page fits a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await inEveryLanguage(page, async () => {
    await page.goto('/#/home')
    await expect(page.locator('main h2').first()).toBeVisible()
    // Long titles of announcements end in "…"; the slides reach beyond the page.
    expect(await cutOff(page.locator('main :is(h2, p, button, .text-button, .amount)'))).toEqual([])
  })
})
