import type { Locator, Page } from '@playwright/test'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { brook, harbor, logIn, sendLogin } from './logIn'
import { requestsTo } from './requestsTo'
import { awaitCalm, pass, stopClock } from './time'

test.use({ locale: 'en-US' })

const balance = (page: Page) => page.getByRole('main').locator('.amount').first()
const tab = (page: Page, name: string) => page.getByRole('tab', { name })

/** Returns a function that taps where an element stands now, whatever stands there by then. */
async function tapsAt(element: Locator): Promise<() => Promise<void>> {
  const box = await element.boundingBox()
  if (!box) throw new Error('There is nothing to tap')
  return () => element.page().touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2)
}

async function openGame(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/game')
  await expect(balance(page)).toHaveText('1204.58')
}

test.describe('on a phone with a wrong clock in another time zone', () => {
  test.use({ timezoneId: 'America/New_York' })

  test('the countdown follows the service, and a guess goes from order to position to result', async ({
    page,
    world,
  }) => {
    await page.clock.install({ time: Date.now() - 200_000 })
    await world.control('quotes.setPrice', { price: 100_000 })
    await openGame(page)
    // The services run with this machine's clock. Second 57 shows 2, 59 shows 60.
    const bar = page.getByRole('progressbar')
    await expect(bar).not.toHaveAttribute('value', '0')
    await expect(async () => {
      const countdown = Number(await bar.getAttribute('value'))
      const late = (Date.now() - 2500) / 1000 + countdown + 1
      expect(Math.abs(((late + 30) % 60) - 30)).toBeLessThan(2)
    }).toPass()
    await awaitCalm(page, world)
    await expectAccessible(page)

    await page.getByRole('button', { name: '50', exact: true }).click()
    await page.getByRole('button', { name: /^Up/ }).dblclick()
    await expect(page.getByText('Your guess is placed')).toHaveCount(1)
    await expect(balance(page)).toHaveText('1154.58')
    const orders = page.getByRole('tabpanel').getByRole('listitem')
    await expect(orders).toHaveCount(1)
    await expect(orders).toContainText('Stake50 USDT')
    await expect(page.getByText('Total stake: 50')).toBeVisible()

    await pass(page, world, 60)
    await expect(orders).toHaveCount(0)
    await tab(page, 'Running').click()
    await expect(orders).toContainText('Opening price100000')
    await expect(orders.locator('.amount.large')).toHaveText('0 USDT')
    await world.control('quotes.setPrice', { price: 99_999.5 })
    await expect(orders.locator('.amount.large')).toHaveText('-50.00 USDT')
    await expect(page.getByText('Total gain or loss: -50.00')).toBeVisible()
    await world.control('quotes.setPrice', { price: 100_000.5 })
    await expect(orders.locator('.amount.large')).toHaveText(/^[45]\d\.\d\d USDT/)
    const won = parseFloat(await orders.locator('.amount.large').innerText())

    // The phone's clock first: the notice of the result shows for three seconds of it.
    await page.clock.fastForward(60_000)
    const result = /^Order 00\d+: won [\d.]+ USDT$/m
    await expectBriefly(page, result, () => world.control('clock.advance', { ms: 60_000 }))
    await expect(orders).toHaveCount(0)
    await expect.poll(async () => Number(await balance(page).innerText())).toBeCloseTo(1204.58 + won, 1)
    await tab(page, 'History').click()
    await expect(page.getByRole('listitem').first()).toContainText(`${won.toFixed(2)} USDT`)
  })
})

test('the button is free again after a lost answer, and the orders are read again', async ({ page, world }) => {
  await openGame(page)
  const up = page.getByRole('button', { name: /^Up/ })
  await world.control('endpoint.disturb', { path: 'submitOrder', do: 'cut' })
  await up.click()
  await expect(page.getByText('It is not known whether')).toBeVisible()
  await expect(up).toBeEnabled()
  await world.control('endpoint.disturb', {
    path: 'submitOrder',
    do: 'answer',
    body: { code: 'GM10010', msg: 'Closed' },
  })
  await up.click()
  await expect(page.getByText('The game is closed')).toBeVisible()
  await expect(up).toBeDisabled()
})

test('a stake can be typed before the balance is known', async ({ page, world }) => {
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'game/account', do: 'hang' })
  await page.goto('/#/game')
  const stake = page.getByLabel('Your stake')
  await stake.fill('25')
  await expect(stake).toHaveValue('25')

  await world.control('endpoint.disturb', { path: 'game/account', do: 'refuse' })
  await page.reload()
  await expect(balance(page)).toHaveText('--')
})

test('an empty game says how to fill it', async ({ page }) => {
  const hint = page.getByText('The game has a balance of its own')
  await openGame(page)
  await expect(hint).toHaveCount(0)
  await logIn(page, brook)
  await page.goto('/#/game')
  await expect(hint).toBeVisible()
})

test('a double tap places one stake, however quickly the answer comes', async ({ page, world }) => {
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  await stopClock(page)
  const up = page.getByRole('button', { name: /^Up/ })
  await up.click()
  await expect(page.getByText('Your guess is placed')).toBeVisible()
  await expect(async () => {
    await page.clock.runFor(10)
    expect([await balance(page).innerText(), await page.getByText('Total stake: 10').count()]).toEqual(['1194.58', 1])
  }).toPass()
  await page.clock.runFor(100)
  await expect(up).toBeDisabled()
  await page.clock.runFor(1000)
  await expect(up).toBeEnabled()
})

test('a guess for five minutes is placed in a round of five minutes', async ({ page, world }) => {
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  await page.getByRole('button', { name: '5 min' }).click()
  // The history has other guesses for five minutes, but none with this stake.
  await page.getByLabel('Your stake').fill('37')
  await page.getByRole('button', { name: /^Up/ }).click()
  await expect(page.getByText('Your guess is placed')).toBeVisible()
  // It waits for the next round first.
  await pass(page, world, 600)
  await tab(page, 'History').click()
  await expect(page.getByRole('listitem').first()).toContainText(/Round: 5min.*Stake37 USDT/)
})

test('a stake that has waited for the password is not placed in the next round', async ({ page, world }) => {
  await page.clock.install()
  await openGame(page)
  await page.reload()
  await page.getByRole('button', { name: /^Up/ }).click()
  const password = page.getByRole('dialog').locator('input')
  await expect(password).toBeVisible()
  await pass(page, world, 60)
  await password.fill(harbor.password)
  await password.press('Enter')
  await expect(page.getByText('That round is over')).toBeVisible()
})

test('a refusal can be read, and does not follow the user to the next page', async ({ page, world }) => {
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  await world.control('endpoint.disturb', { path: 'submitOrder', do: 'refuse', text: 'The balance is too low' })
  await stopClock(page)
  await page.getByRole('button', { name: /^Up/ }).click()
  const refusal = page.getByText('The balance is too low')
  await expect(refusal).toBeVisible()
  await page.getByRole('link', { name: 'Home' }).click()
  await expect(page).toHaveURL(/home/)
  await page.clock.runFor(2500)
  await expect(refusal).toBeVisible()
  await page.clock.runFor(1000)
  await expect(refusal).toHaveCount(0)
})

test('a tap closes a notice that covers the balance, and the next one reaches the button there', async ({
  page,
  world,
}) => {
  await page.setViewportSize({ width: 360, height: 780 })
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  await world.control('endpoint.disturb', { path: 'submitOrder', do: 'refuse', text: 'The balance is too low' })
  const tap = await tapsAt(page.getByRole('button', { name: 'Add or take out' }))
  await stopClock(page)
  await page.getByRole('button', { name: /^Up/ }).click()
  // On its words, once it has arrived.
  await page.getByRole('button', { name: 'Close' }).click({ position: { x: -150, y: 20 } })
  await expect(page.getByText('The balance is too low')).toHaveCount(0)
  const dialog = page.getByRole('dialog')
  await tap()
  await page.clock.runFor(500)
  await expect(dialog).toHaveCount(0)
  await tap()
  await expect(dialog).toBeVisible()
})

test('a notice that moves the page turns no tap into a stake', async ({ page, context, world }) => {
  await page.setViewportSize({ width: 360, height: 1000 })
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  const stakes = requestsTo(page, /submitOrder$/)

  // Another page has lost the answer to a withdrawal.
  const other = await context.newPage()
  await other.goto('/sandbox/')
  await page.bringToFront()
  await stopClock(page)
  await other.evaluate(write => localStorage.setItem('_vantrix_wallet__unansweredWrites', JSON.stringify([write])), {
    account: 'harbor-7',
    path: '/api/game/withdrawApply',
    subject: '',
    words: '5 USDT → harbor-7',
    sentAt: 0,
  })
  await expect(page.getByText('5 USDT → harbor-7')).toBeVisible()
  // Something else stood there a moment ago. How far a notice moves the page depends on the font.
  const tap = await tapsAt(page.getByRole('button', { name: /^Up/ }))
  await tap()
  await page.clock.runFor(500)
  expect(stakes).toEqual([])
  await tap()
  await expect.poll(() => stakes).toHaveLength(1)
})

test('the second tap on a button that closes its dialog does not reach the page', async ({ page, world }) => {
  await page.clock.install()
  await openGame(page)
  await awaitCalm(page, world)
  await page.getByRole('button', { name: 'Add or take out' }).click()
  await tab(page, 'Withdraw').click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Amount').fill('20')
  const tap = await tapsAt(dialog.getByRole('button', { name: 'Withdraw now' }))
  await stopClock(page)
  await tap()
  await expect(dialog).toHaveCount(0)
  // A link of the footer stands there now.
  await tap()
  await expect(page).toHaveURL(/game/)
  await page.clock.runFor(500)
  await tap()
  await expect(page).not.toHaveURL(/game/)
})

test('money goes into the game and out of it', async ({ page, world }) => {
  await openGame(page)
  await page.getByRole('button', { name: 'Add or take out' }).click()
  const dialog = page.getByRole('dialog')
  const amount = dialog.getByLabel('Amount')
  const deposit = dialog.getByRole('button', { name: 'Deposit now' })
  for (const [typed, error] of [
    ['', 'Enter the amount'],
    ['9.5', 'The smallest deposit is 10'],
    ['10.5', 'whole number'],
    ['abc', 'whole number'],
  ] as const) {
    await amount.fill(typed)
    await deposit.click()
    await expect(dialog.getByRole('alert')).toContainText(error)
  }
  await expectAccessible(page)
  await dialog.getByRole('button', { name: 'All' }).click()
  await expect(amount).toHaveValue('12,480')
  await amount.fill('25')
  await deposit.click()
  await expect(dialog.locator('.hero')).toHaveText(/25\sZORB.USDT/)
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(balance(page)).toHaveText('1229.58')
  expect(await world.control('desk.unassigned')).toEqual([])

  await page.getByRole('button', { name: 'Add or take out' }).click()
  await tab(page, 'Withdraw').click()
  await dialog.getByRole('button', { name: 'All' }).click()
  await dialog.getByRole('button', { name: 'Withdraw now' }).dblclick()
  await expect(page.getByText('Your withdrawal is on its way')).toHaveCount(1)
  await expect(balance(page)).toHaveText('0')
})

test('a visitor watches the game; after leaving it no timer, request or price subscription is left', async ({
  page,
  world,
}) => {
  await page.clock.install()
  await page.goto('/#/game')
  await expect(page.getByText(/^[\d,]+\.\d\d$/).first()).toBeVisible()
  await expect(page.getByRole('button', { name: /^Up/ })).toBeDisabled()
  await expect(page.getByRole('button', { name: /^Up Est\. return: \d/ })).toBeVisible()
  const prices = async () => (await world.control('sockets.count')).open['/quotes/stream'] ?? 0
  await expect.poll(prices).toBe(1)
  await world.control('sockets.cut', { address: '/quotes/stream' })
  await expect.poll(prices).toBe(1)

  await page.goto('/#/home')
  await expect.poll(prices).toBe(0)
  const late = requestsTo(page, /game|quotes/)
  await page.clock.runFor(10_000)
  expect(late).toEqual([])
})

test('the chart says why it has no prices, and loads them again', async ({ page, world }) => {
  await world.control('endpoint.disturb', { path: 'klines', do: 'refuse' })
  // The English texts have to be there when the read fails: its reason does not change with the language.
  await page.goto('/#/rules')
  await expect(page.getByRole('link', { name: 'Back' })).toBeVisible()
  await page.goto('/#/game')
  await expect(page.getByRole('alert')).toContainText('answer could not be read')
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByRole('img', { name: 'Chart' })).toBeVisible()
})

test('a visitor can log in where the guesses are placed, and comes back to the game', async ({ page }) => {
  await page.goto('/#/game')
  await page.getByRole('link', { name: 'Log in' }).click()
  await sendLogin(page, harbor)
  await expect(page).toHaveURL(/#\/game$/)
  await expect(page.getByRole('button', { name: /^Up/ })).toBeEnabled()
  await expect(page.getByRole('link', { name: 'Log in' })).toHaveCount(0)
})

test('the game wallet moves money only in the directions that the service allows', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account/walletGame')
  await expect(page.getByText('Wallet balance')).toBeVisible()
  const hero = page.locator('main .hero')
  const transfer = page.getByRole('button', { name: 'Transfer' })
  const dialog = page.getByRole('dialog')
  const amount = dialog.getByLabel('Amount')
  const [deposit, withdraw] = ['Deposit now', 'Withdraw now'].map(name => dialog.getByRole('button', { name }))
  const allow = async (status: string) => {
    await world.control('services.setTransferStatus', { status })
    await (await page.waitForRequest(/rmc.balance/)).response()
  }

  await allow('04')
  await transfer.click()
  await amount.fill('010')
  await amount.blur()
  await expect(dialog.getByRole('alert')).toBeVisible()
  await amount.fill('10')
  await deposit?.click()
  await expect(dialog.getByRole('alert')).toContainText('takes no deposits')
  await tab(page, 'Withdraw').click()
  await amount.fill('0.5')
  await withdraw?.click()
  await expect(dialog.getByRole('alert')).toContainText('Nothing can be taken out')
  await expectAccessible(page)

  await allow('02')
  await world.control('endpoint.disturb', { path: 'rmc/fetch', do: 'hang' })
  await withdraw?.click()
  const busy = dialog.getByRole('button', { name: 'Submitting' })
  await expect(busy).toBeVisible()
  await dialog.getByRole('button', { name: 'Cancel' }).click()
  await transfer.click()
  await tab(page, 'Withdraw').click()
  await expect(busy).toBeVisible()
  await world.control('endpoint.calm')
  await expect(page.getByText('Your withdrawal is on its way')).toBeVisible()
  await expect(hero).toHaveText('1860')
  await dialog.getByRole('button', { name: 'Cancel' }).click()

  await allow('03')
  await transfer.click()
  await expect(amount).toHaveValue('')
  await amount.fill('10')
  await deposit?.click()
  await expect(dialog.locator('.hero')).toHaveText(/10\sZORB.RMC/)
  const confirm = page.getByRole('button', { name: 'confirm' })
  await world.control('services.setTransferStatus', { status: '02' })
  await confirm.click()
  await expect(page.getByRole('alertdialog')).toContainText('takes no deposits')
  await world.control('services.setTransferStatus', { status: '03' })
  await confirm.click()
  await expect(hero).toHaveText('1870')
})
