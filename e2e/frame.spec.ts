import type { Locator, Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { inEveryLanguage, speak } from './language'
import { logIn } from './logIn'
import { PhoneShell } from './shell'

const tabs = (page: Page) => page.getByRole('navigation')
const presentTab = (page: Page) => tabs(page).locator('[aria-current=page]')

test('a phone whose clock is wrong shows the network notice and nothing else', async ({ page }) => {
  await speak(page, 'en')
  await page.clock.install({ time: Date.now() + 3_600_000 })
  await page.goto('/')
  await expect(page.getByRole('heading', { name: 'The network is not working' })).toBeVisible()
  await expect(page.getByText("Please check the phone's time.")).toBeVisible()
  await expect(tabs(page)).toHaveCount(0)
  await expectAccessible(page)
})

test('every address has its title, its way back and its right button', async ({ page }) => {
  await speak(page, 'en')
  await logIn(page)
  const rows = [
    { address: '/game', title: 'Up or down', back: '/account', right: 'Rules', to: '/rules' },
    { address: '/home/novice/miningOrder', title: 'My orders', back: '/home/novice' },
    { address: '/account/language', title: 'Language', back: '/account' },
    {
      address: '/deal/ZORB.ZTK_ZORB.USDT/orders',
      title: 'ZTK/USDT',
      back: '/exchanging',
      right: 'Chart',
      to: '/exchanging/ZORB.ZTK_ZORB.USDT/kline',
    },
    {
      address: '/exchanging/ZORB.ZTK_ZORB.USDT/kline',
      title: 'ZTK/USDT',
      back: '/deal/ZORB.ZTK_ZORB.USDT/buy',
      right: 'Holdings',
      to: '/deal/ZORB.ZTK_ZORB.USDT/buy',
    },
  ]
  for (const { address, title, back, right, to } of rows) {
    await page.goto(`/#${address}`)
    const bar = page.getByRole('banner')
    await expect(bar.getByRole('heading')).toHaveText(title)
    await expect(bar.getByRole('link', { name: 'Back' })).toHaveAttribute('href', `#${back}`)
    if (right && to) await expect(bar.getByRole('link', { name: right })).toHaveAttribute('href', `#${to}`)
    else await expect(bar.getByRole('link')).toHaveCount(1)
  }
})

test('the page fills a tablet held upright', async ({ page }) => {
  await page.setViewportSize({ width: 768, height: 1024 })
  await page.goto('/')
  expect(await tabs(page).boundingBox()).toMatchObject({ x: 0, width: 768 })
})

/** Turns the wheel until the element is in view: the frame listens to it only once its dialogs have loaded. */
const wheelTo = (page: Page, element: Locator) =>
  expect(async () => {
    await page.mouse.wheel(0, 1000)
    await expect(element).toBeInViewport({ ratio: 1, timeout: 500 })
  }).toPass()

test.describe('on a desktop', () => {
  test.use({ viewport: { width: 1366, height: 650 }, isMobile: false, hasTouch: false })

  test('the links below a product are in view', async ({ page }) => {
    await speak(page, 'en')
    await logIn(page)
    for (const [address, link] of [
      ['/home/novice', 'My orders'],
      ['/account/zdvDividend', 'My orders'],
      ['/account/creditCard', 'Reset PIN'],
    ] as const) {
      await page.goto(`/#${address}`)
      await expect(page.getByRole('link', { name: link })).toBeInViewport({ ratio: 1 })
    }
  })

  test('the wheel scrolls a page and a dialog from beside their column', async ({ page }) => {
    await speak(page, 'en')
    await logIn(page)
    await page.goto('/#/account/recDraw')
    await page.mouse.move(20, 300)
    const coin = page.getByText('HARBORGOLD')
    await expect(coin).toBeVisible()
    await expect(coin).not.toBeInViewport()
    await wheelTo(page, coin)

    await page.setViewportSize({ width: 1366, height: 400 })
    await page.goto('/#/transfer?asset=ZORB.USDT&amount=5&to=marble-21')
    await page.getByRole('button', { name: 'Send' }).click()
    const confirm = page.getByRole('dialog').getByRole('button', { name: 'Confirm' })
    await expect(confirm).not.toBeInViewport({ ratio: 1 })
    await wheelTo(page, confirm)
  })
})

test('in a browser the pages of the phone’s shell lead back to the assets, in the shell they have no bar', async ({
  page,
  context,
}) => {
  await speak(page, 'en')
  await logIn(page)
  const inShell = await context.newPage()
  await speak(inShell, 'en')
  const shell = await PhoneShell.around(inShell, 'late')
  const back = { name: 'Back' }
  for (const [address, content] of [
    ['transfer', 'Memo message'],
    ['balance', 'Conversion value'],
    ['financial', 'Transaction records'],
  ] as const) {
    await page.goto(`/#/${address}`)
    await expect(page.getByText(content)).toBeVisible()
    await expectAccessible(page)
    await page.getByRole('link', back).click()
    await expect(page).toHaveURL(/account\/myProperty$/)

    await inShell.goto(`/#/${address}`)
    await expect(inShell.getByText(content)).toBeVisible()
    await shell.bringBridge()
    await expect(inShell.getByRole('link', back)).toHaveCount(0)
  }
})

test('a new screen is announced: its title has the focus', async ({ page }) => {
  await speak(page, 'en')
  // The first one has been there for long when this loads on a slow line.
  await page.goto('/#/account/aboutUs', { waitUntil: 'networkidle' })
  await expect(page.locator(':focus')).toHaveCount(0)
  await logIn(page)
  await page.goto('/#/account/myProperty')
  for (const [link, title] of [
    ['Send', 'Transfer'],
    ['Back', 'My assets'],
    ['Back', 'harbor-7'],
  ] as const) {
    await page.getByRole('link', { name: link }).press('Enter')
    await expect(page.getByRole('heading', { name: title, level: 1 }).first()).toBeFocused()
  }
  await page.goto('/#/transfer?asset=ZORB.USDT&amount=5&to=marble-21')
  await page.getByRole('button', { name: 'Send' }).click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('heading', { name: 'harbor-7', level: 1 })).toBeFocused()
})

test('the tabs stand on the main screens alone, and the marked one fits the address', async ({ page }) => {
  await speak(page, 'en')
  await logIn(page)
  await page.goto('/')
  await expect(presentTab(page)).toHaveText('Home')
  await tabs(page).getByText('Wallet').click()
  await expect(presentTab(page)).toHaveText('Wallet')
  // The tab is marked while the screen is still loading, the address changes with the screen.
  await expect(page).toHaveURL(/recDraw$/)
  await page.reload()
  await expect(presentTab(page)).toHaveText('Wallet')
  await page.goBack()
  await expect(presentTab(page)).toHaveText('Home')
  await page.goto('/#/account/aboutUs')
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('About us')
  await expect(tabs(page)).toHaveCount(0)
})

test('an address that does not exist leads home', async ({ page }) => {
  await page.goto('/#/cancelOrders')
  await expect(presentTab(page)).toHaveAttribute('href', '#/home')
  await expect(page).toHaveURL(/#\/$/)
})

test('a screen that cannot be loaded says so inside the frame, and comes when it can', async ({ page }) => {
  await speak(page, 'en')
  await page.route(/ChangeAPI/, route => route.abort())
  await page.goto('/#/account/setting')
  await expect(page.getByRole('heading')).toHaveText('Change node')
  await page.unroute(/ChangeAPI/)
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByText('Japan')).toBeVisible()
})

test('a screen that is slow to load shows its title and that it is coming', async ({ page }) => {
  await speak(page, 'en')
  await page.goto('/#/account/language')
  await expect(page.getByText('English')).toBeVisible()
  let load = () => {}
  const held = new Promise<void>(resolve => {
    load = resolve
  })
  await page.route(/ChangeAPI/, async route => {
    await held
    await route.continue()
  })
  await page.goto('/#/account/setting')
  await expect(page.getByRole('img', { name: 'Loading' })).toBeVisible()
  await expect(page.getByRole('heading')).toHaveText('Change node')
  load()
  await expect(page.getByText('Japan')).toBeVisible()
  await expect(page.getByRole('img', { name: 'Loading' })).toHaveCount(0)
})

test('going back before a slow screen has loaded keeps what was typed', async ({ page }) => {
  await speak(page, 'en')
  await page.goto('/#/accountLogin')
  const name = page.getByRole('textbox').first()
  await name.fill('harbor-7')
  await page.route(/ChangeAPI/, () => {})
  await page.evaluate(() => {
    location.hash = '/account/setting'
  })
  await expect(page.getByRole('img', { name: 'Loading' })).toBeVisible()
  await page.goBack()
  await expect(name).toBeVisible()
  await expect(name).toHaveValue('harbor-7')
})

test('the app works on with the node that the user picks', async ({ page, world }) => {
  await page.goto('/#/account/setting')
  await page.getByRole('button', { name: 'Japan' }).click()
  await expect(page.getByRole('button', { name: 'Japan' })).toHaveAttribute('aria-current', 'true')
  await expect.poll(async () => (await world.control('sockets.count')).open).toEqual({ '/ws/4': 1 })
})

test('a page that a service refuses to load says why, and its button is in reach on a phone held sideways', async ({
  page,
  world,
}) => {
  await speak(page, 'en')
  await page.setViewportSize({ width: 568, height: 320 })
  await logIn(page)
  await world.control('endpoint.disturb', { path: '*', do: 'refuse', text: 'Closed until noon' })
  for (const [address, title] of [
    ['/account/certification', page.getByRole('heading', { name: 'Verification' })],
    ['/account/recDraw', page.getByRole('tab', { name: 'Coins' })],
  ] as const) {
    await page.goto(`/#${address}`)
    await expect(title).toBeVisible()
    const again = page.getByRole('button', { name: 'Load again' })
    await expect(page.locator('p', { hasText: 'Closed until noon' }).and(page.getByRole('alert'))).toBeVisible()
    await again.scrollIntoViewIfNeeded()
    await expect(again).toBeInViewport({ ratio: 1 })
    await expect(title).toBeInViewport({ ratio: 1 })
  }
})

test('bar and tabs fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const titles = new Set<string>()
  await inEveryLanguage(page, async () => {
    await page.goto('/#/game')
    await expect(tabs(page)).toBeVisible()
    titles.add(await page.getByRole('heading', { level: 1 }).innerText())
    expect(await cutOff(page.locator('header, header *, nav, nav *'))).toEqual([])
  })
  expect(titles.size).toBeGreaterThan(5)
  await expectAccessible(page)
})

test.describe('inside the phone’s shell', () => {
  test('the shell can ask for the account, whenever its bridge comes', async ({ page }) => {
    const shell = await PhoneShell.around(page, 'late')
    await page.goto('/')
    await expect(tabs(page)).toBeVisible()
    await shell.bringBridge()
    expect(await shell.ask('getBtsAccount')).toEqual({ code: '500', message: 'not login' })
    await logIn(page)
    expect(await shell.ask('getBtsAccount')).toEqual({ code: '200', message: 'SUCCESS', btsAccount: 'harbor-7' })
  })

  test('the splash screen goes and the frame shows while the app still looks for data', async ({ page, world }) => {
    await world.control('chain.disturb', { method: 'get_objects', do: 'hang' })
    const shell = await PhoneShell.around(page)
    await page.goto('/')
    await expect.poll(() => shell.splashGoneAt()).toBeGreaterThan(0)
    await expect(tabs(page)).toBeVisible()
  })

  for (const canStart of [false, true])
    test(`an old web view ${canStart ? 'that can start the app shows it' : 'says why the app does not start'}`, async ({
      page,
    }) => {
      const shell = await PhoneShell.around(page)
      await page.clock.install()
      await page.addInitScript(isAble => {
        CSS.supports = () => false
        if (!isAble) Object.assign(Object, { hasOwn: undefined })
      }, canStart)
      await page.goto('/')
      if (canStart) await expect(tabs(page)).toBeVisible()
      await page.clock.fastForward(10_000)
      await expect(page.getByText('too old for the app')).toHaveCount(canStart ? 0 : 1)
      expect(await shell.splashGoneAt()).toBeGreaterThan(0)
      // Android 5 and 6 would run nothing of a script with an arrow function.
      expect(await (await page.request.get('/notStarted.js')).text()).not.toContain('=>')
    })
})
