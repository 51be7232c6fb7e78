import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { harbor, logIn, sendLogin } from './logIn'

test.use({ locale: 'en-US' })

test('a visitor finds the login in the account centre, and comes back to it', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('navigation').getByText('Account').click()
  await expect(page.getByRole('link', { name: 'Log in' })).toBeVisible()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'My assets' }).click()
  await expect(page).toHaveURL(/accountLogin/)
  await page.goBack()
  await page.getByRole('link', { name: 'Log in' }).click()
  await sendLogin(page, harbor)
  await expect(page).toHaveURL(/#\/account$/)
  await expect(page.getByRole('link', { name: harbor.account })).toBeVisible()
})

test('a certified user is shown as certified, also after a restart', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account')
  await expect(page.getByText('Verified', { exact: true })).toBeVisible()
  await world.control('endpoint.disturb', { path: '/getbtsAccount', do: 'hang' })
  await page.reload()
  const badge = page.getByRole('link', { name: 'Verification' })
  await expect(badge).toBeVisible()
  await expect(page.getByText(/verified/i)).toHaveCount(0)
  await world.control('endpoint.calm')
  await page.reload()
  await expect(page.getByText('Verified', { exact: true })).toBeVisible()
})

test('the account details lead to the wallets and the backup, and back', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/accountInfo')
  await page.getByRole('button', { name: 'Wallets and backup' }).click()
  for (const way of ['Backup wallet', 'Change password']) {
    await page.getByRole('button', { name: way }).click()
    await expect(page.getByRole('heading', { name: way })).toBeVisible()
    await page.getByRole('link', { name: 'Back' }).click()
    await expect(page).toHaveURL(/wallet-manage$/)
  }
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(page).toHaveURL(/accountInfo$/)
})

test('the fund account leads back to the account page, also from its own pages', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/account')
  await page.getByRole('button', { name: 'Fund account' }).click()
  await page.getByRole('link', { name: 'My orders' }).click()
  await expect(page).toHaveURL(/miningOrder$/)
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(page).toHaveURL(/novice$/)
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(page).toHaveURL(/account$/)
})

test('after the log-out the phone knows nothing of the user', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/accountInfo')
  await expect(page.getByText('138****7741')).toBeVisible()
  await page.getByRole('button', { name: 'Log out' }).click()
  const dialog = page.getByRole('dialog')
  const boxes = dialog.getByRole('checkbox')
  await boxes.first().check()
  await dialog.getByRole('button', { name: 'Log out' }).click()
  await expect(dialog.getByRole('alert')).toHaveText('Please tick all three boxes first')
  await expectAccessible(page)
  await dialog.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('button', { name: 'Log out' }).click()
  await expect(boxes.first()).toBeChecked()
  for (const box of await boxes.all()) await box.check()
  await dialog.getByRole('button', { name: 'Log out' }).click()

  await expect(page).toHaveURL(/accountLogin/)
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(stored).not.toMatch(/harbor|"token":"\w|7741/)
  await world.control('endpoint.disturb', { path: '/getbtsAccount', do: 'hang' })
  await sendLogin(page, { account: 'tide-runner-5', password: 'busy-market-70' })
  await expect(page).not.toHaveURL(/accountLogin/)
  await page.goto('/#/accountInfo')
  await expect(page.getByText('tide-runner-5')).toBeVisible()
  await expect(page.getByText('138****7741')).toHaveCount(0)
})

test('the invitation link opens the registration with the code of the user', async ({ page, context, world }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await world.control('endpoint.disturb', { path: '/shareCode', do: 'cut' })
  await logIn(page)
  await page.goto('/#/account/inviteToRebate')
  await expect(page.getByText('People in my team: 2')).toBeVisible()
  const copyLink = page.getByRole('button', { name: 'Copy invitation link' })
  const loadAgain = page.getByRole('button', { name: 'Load again' })
  await expect(loadAgain).toBeVisible()
  await expect(copyLink).toBeDisabled()
  await world.control('endpoint.calm')
  await loadAgain.click()
  const code = page.getByLabel('My invitation code')
  await expect(code).not.toHaveValue('')
  const invitation = await code.inputValue()
  await expectBriefly(page, /Copied/, () => copyLink.click())
  await expectAccessible(page)
  await expect(page.getByText('Copied')).toHaveCount(0)

  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('Not allowed'))
    document.execCommand = () => false
  })
  await page.getByRole('button', { name: 'Copy', exact: true }).click()
  await expect(page.getByText('It could not be copied')).toBeVisible()
  await expect(page.getByText('Copied', { exact: true })).toHaveCount(0)

  const link = await page.evaluate(() => navigator.clipboard.readText())
  await page.goto(link)
  await expect(page.getByLabel('Invitation code')).toHaveValue(invitation)
})

test('the poster in view is downloaded, also if the user turns them before their library has loaded', async ({
  page,
}) => {
  let load = () => {}
  const turned = new Promise<void>(resolve => {
    load = resolve
  })
  await page.route(/embla-carousel/, async route => {
    await turned
    await route.continue()
  })
  await logIn(page)
  await page.goto('/#/share')
  const poster = (style: number) => page.getByRole('img', { name: `Invitation poster ${style}` })
  await expect(poster(1)).toBeInViewport({ ratio: 0.9 })
  await page.getByRole('button', { name: 'Previous' }).click()
  load()
  await expect(poster(3)).toBeInViewport({ ratio: 0.9 })
  await expectAccessible(page)
  const download = page.waitForEvent('download')
  await page.getByRole('link', { name: 'Download poster' }).click()
  expect((await download).suggestedFilename()).toBe('zorb-tessel-3.svg')
  await expect(poster(3)).toBeInViewport()
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148' })

  test('posters show in frames, where the phone can save them', async ({ page }) => {
    await logIn(page)
    await page.goto('/#/share')
    const frame = page.frameLocator('iframe').first()
    await expect(frame.getByText('Zorb Tessel')).toBeVisible()
    await expect(page.getByText('Press and hold the poster to save it')).toBeVisible()
  })
})

test('the pages of the account fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const [address, mark] of [
      ['account', '.status'],
      ['accountInfo', 'dl:not([aria-busy=true])'],
      ['account/inviteToRebate', 'ol'],
      ['share', 'img'],
    ]) {
      await page.goto(`/#/${address}`)
      await expect(page.locator(`main ${mark}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :is(h1, h2, p, a, button, li, span, dt, dd)'))).toEqual([])
    }
  })
})
