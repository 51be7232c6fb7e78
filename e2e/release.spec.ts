import type { Page, Route } from '@playwright/test'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { harbor, logIn } from './logIn'
import { repeatsImports } from './repeatsImports'
import { awaitCalm, stopClock } from './time'

test.use({ locale: 'en-US' })

const updated = (page: Page) => page.getByText('The app has been updated')
const lateFiles = '**/assets/*'

/** Puts a newer version in the place of the app: files that an open page has not loaded yet are gone. */
async function release(page: Page): Promise<void> {
  const html = await (await page.request.get('/')).text()
  await page.route(lateFiles, route => route.fulfill({ status: 404 }))
  await page.route(/\/$/, route =>
    route.fulfill({ contentType: 'text/html', body: html.replace('/start-', '/start-newer-') }),
  )
}

test('a page that was opened before a release still sends, also after its session has ended', async ({
  page,
  world,
}) => {
  await page.clock.install()
  // The first request is lost, and repeated.
  if (await repeatsImports(page)) await page.route(/renewSession/, route => route.abort(), { times: 1 })
  const loadedLast = page.waitForResponse(/assets\/ecc-/)
  await logIn(page)
  await awaitCalm(page, world)
  await page.goto('/#/game')
  const up = page.getByRole('button', { name: /^Up/ })
  await expect(up).toBeEnabled()
  await loadedLast
  await release(page)
  await world.control('services.endSession', { account: harbor.account })
  // The next read of the page may open the dialog before a real tap arrives.
  await up.dispatchEvent('click')
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Password').fill(harbor.password)
  await dialog.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByText('Your guess is placed')).toBeVisible()
  await expect(updated(page)).toHaveCount(0)
})

test('a screen that a release has replaced says so, and comes with the next tap', async ({ page }) => {
  await page.goto('/#/account/language')
  await expect(page.getByText('English')).toBeVisible()
  await release(page)
  await page.goto('/#/account/aboutUs')
  await expect(updated(page)).toBeVisible()
  await expect(page.getByText('Check your connection')).toHaveCount(0)
  await page.unrouteAll()
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByRole('main')).toContainText('A wallet for a public blockchain')
})

test('a screen whose file is lost without a release names the connection', async ({ page }) => {
  await page.goto('/#/account/language')
  await expect(page.getByText('English')).toBeVisible()
  await page.route(lateFiles, route => route.abort())
  // Such as the login of a hotel's network, which answers in the place of the app.
  await page.route(/\/$/, route =>
    route.fulfill({ contentType: 'text/html', body: '<script src="/assets/index-D4x9Kq2v.js"></script>' }),
  )
  await page.goto('/#/account/aboutUs')
  await expect(page.getByText('Check your connection')).toBeVisible()
  await expect(updated(page)).toHaveCount(0)
})

for (const [what, answer] of [
  ['cannot be reached', (route: Route) => route.abort()],
  ['fails', (route: Route) => route.fulfill({ status: 502 })],
] as const)
  test(`a tap on "Load again" keeps the app while its server ${what}`, async ({ page }) => {
    await page.goto('/#/account/language')
    await expect(page.getByText('English')).toBeVisible()
    for (const address of [lateFiles, '/']) await page.route(address, answer)
    await page.goto('/#/account/aboutUs')
    const again = page.getByRole('button', { name: 'Load again' })
    await expectBriefly(page, /The server could not be reached/, () => again.click())
    await page.unrouteAll()
    await again.click()
    await expect(page.getByRole('main')).toContainText('A wallet for a public blockchain')
  })

test('a page that a release has cut off from its dialogs says so, and keeps what is typed', async ({ page }) => {
  await page.route(/FrameDialogs/, route => route.fulfill({ status: 404 }))
  await page.goto('/#/accountLogin')
  const name = page.getByRole('textbox').first()
  await name.fill('harbor-7')
  await release(page)
  await expect(updated(page)).toBeVisible()
  await expect(name).toHaveValue('harbor-7')
})

for (const [what, file] of [
  ['dialogs, without which it cannot send,', /FrameDialogs/],
  ['texts in its language', /common-/],
] as const)
  test(`a page that gets no ${what} offers to load again until it has them`, async ({ page }) => {
    await page.clock.install()
    const comesByItself = await repeatsImports(page)
    await page.route(file, route => route.abort())
    await page.goto('/#/account/language')
    const offer = page.getByRole('button', { name: /Load again|重新加载/ })
    const retryUntil = (offers: number) =>
      expect(async () => {
        await page.clock.fastForward(5_000)
        await expect(offer).toHaveCount(offers, { timeout: 500 })
      }).toPass()
    await retryUntil(1)
    // It stays on other screens, also between two retries.
    await stopClock(page)
    await page.goto('/#/account/aboutUs')
    await expect(page.getByRole('heading', { name: /About us|关于我们/ })).toBeVisible()
    await expect(offer).toHaveCount(1)
    await page.unrouteAll()
    if (comesByItself) await retryUntil(0)
    else await offer.click()
    await expect(page.getByRole('heading', { name: 'About us' })).toBeVisible()
  })

test('the notice about a release takes no tap that was meant for what stood in its place', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await page.goto('/#/game')
  const ledger = await page.getByRole('link', { name: 'Ledger' }).boundingBox()
  if (!ledger) throw new Error('There is nothing to tap')
  const tap = () => page.touchscreen.tap(ledger.x + ledger.width / 2, ledger.y + ledger.height / 2)
  await release(page)
  await stopClock(page)
  await page.evaluate(() => dispatchEvent(new Event('vite:preloadError')))
  await expect(updated(page)).toBeVisible()
  await tap()
  await page.clock.runFor(500)
  await expect(updated(page)).toBeVisible()
  await page.unrouteAll()
  await tap()
  await expect(updated(page)).toHaveCount(0)
})

test('texts with formatting show without it if its file is gone, and the page around them stays', async ({ page }) => {
  await page.goto('/#/account/language')
  await expect(page.getByText('English')).toBeVisible()
  await release(page)
  await page.goto('/#/home')
  await expect(updated(page)).toBeVisible()
  await expect(page.getByRole('link', { name: 'Platform income today' })).toBeVisible()
})

for (const file of [/start-[^/]+\.js/, /start-[^/]+\.css/])
  test(`a page that gets no ${file.source} at its start can be loaded again`, async ({ page, context }) => {
    await page.clock.install()
    await page.route(file, route => route.fulfill({ status: 404 }))
    await page.goto('/#/account/language')
    await page.clock.fastForward(10_000)
    await page.unrouteAll()
    const again = page.getByRole('button', { name: 'Load again' })
    await context.setOffline(true)
    const lost = page.waitForEvent('requestfailed')
    await again.click()
    await lost
    await context.setOffline(false)
    await again.click()
    await expect(page.getByText('English')).toBeVisible()
  })

test('the app waits for a style that comes after its scripts, as in WebKit', async ({ page }) => {
  const style = /start-[^/]+\.css/
  await page.route(style, route => route.fulfill({ status: 404 }))
  const lost = page.waitForRequest(style)
  await page.goto('/#/account/language', { waitUntil: 'networkidle' })
  await expect(page.getByText('Loading...')).toBeVisible()
  await page.unrouteAll()
  await page.addStyleTag({ url: (await lost).url() })
  await expect(page.getByText('English')).toBeVisible()
})
