import type { Locator, Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { brook, harbor, logIn, sendLogin } from './logIn'

test.use({ locale: 'en-US' })

const market = '/#/deal/ZORB.ZTK_ZORB.USDT'
const usdt = '1.3.4344'
const ztk = '1.3.4346'

function parts(page: Page) {
  return {
    tab: (name: string) => page.getByRole('tab', { name }),
    price: page.getByLabel('Price', { exact: true }),
    amount: page.getByLabel('Quantity', { exact: true }),
    total: page.getByLabel('Total', { exact: true }),
    balance: page.getByRole('button', { name: /^available/ }),
    send: page.locator('form [type=submit]'),
    /** "Sell1" is the lowest ask, "Buy1" the highest bid. */
    row: (name: string) => page.getByRole('button', { name: new RegExp(`^${name} `) }),
    trades: page.getByRole('tabpanel').getByRole('listitem'),
    dialog: page.getByRole('dialog'),
    figure: (label: string) => page.getByRole('dialog').locator('.row', { hasText: label }).locator('dd'),
  }
}

/** Moves one finger sideways over an element. */
async function drag(page: Page, element: Locator, travel: number): Promise<void> {
  const box = await element.boundingBox()
  if (!box) throw new Error('There is nothing to drag')
  const touch = await page.context().newCDPSession(page)
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: at === undefined ? [] : [{ x: at, y }] })
  await send('touchStart', x)
  for (let step = 1; step <= 10; step += 1) await send('touchMove', x + (travel * step) / 10)
  await send('touchEnd')
}

async function open(page: Page, view = 'buy') {
  await logIn(page)
  await page.goto(`${market}/${view}`)
  await expect(parts(page).send).toBeEnabled()
  return parts(page)
}

test('a purchase at the price of a row is filled, with the same amounts everywhere', async ({ page, world }) => {
  const { price, amount, total, balance, send, row, trades, dialog, figure, tab } = await open(page)
  await expectAccessible(page)
  await row('Sell1').click()
  await expect(amount).toHaveValue('')
  await amount.fill('100')
  await expect(total).not.toHaveValue('')
  const [atPrice, paid] = [await price.inputValue(), await total.inputValue()]
  await send.click()
  await expect(figure('Buy price')).toHaveText(new RegExp(`^${atPrice}`))
  await expect(figure('You receive')).toHaveText(/^100\sZORB.ZTK$/)
  await expect(figure('You pay')).toHaveText(new RegExp(`^${paid}\\sZORB.USDT$`))
  await dialog.getByRole('button', { name: 'confirm' }).click()

  await expect(trades.first()).toHaveText(/100$/)
  await expect(balance).toHaveText(/58.\d+$/)
  const [call] = await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })
  const units = String(Math.round(Number(paid) * 10 ** 6))
  expect(call?.params[1]).toMatchObject({
    operations: [
      [1, { amount_to_sell: { amount: units, asset_id: usdt }, min_to_receive: { amount: '10000000', asset_id: ztk } }],
    ],
  })
  await expect(amount).toHaveValue('100')
  // Only the order that was there before.
  await tab('current list').click()
  await expect(trades).toHaveCount(1)
})

test('a purchase names what arrives after the market fee, to the last digit', async ({ page }) => {
  const { amount, balance, send, row, dialog, figure, tab } = await open(page)
  await page.goto('/#/deal/ZORB.LTC_ZORB.USDT/buy')
  await expect(page.getByRole('heading', { name: 'LTC/USDT' })).toBeVisible()
  await row('Sell1').click()
  await amount.fill('0.12345678')
  await send.click()
  await expect(figure('You receive')).toHaveText(/^0.12320987\sZORB.LTCMarket fee 0.2%$/)
  const confirm = dialog.getByRole('button', { name: 'confirm' })
  await expectBriefly(page, /Order placed.* at least 0.12320987 LTC after the market fee/, () => confirm.click())
  await tab('sell').click()
  await expect(balance).toHaveText(/0.12320987$/)
  await page.goto('/#/transaction/ZORB.LTC_ZORB.USDT/history')
  await page.getByRole('button', { name: 'My trades' }).click()
  await expect(page.getByRole('listitem')).toHaveText(/0.12320987/)
})

test('a sale of the whole balance meets the bid whose row was tapped', async ({ page }) => {
  const { price, amount, total, balance, send, row, trades, dialog, tab } = await open(page)
  await price.fill('0.2')
  await tab('sell').click()
  await expect(price).toHaveValue('')
  await row('Buy1').click()
  await balance.click()
  await expect(amount).toHaveValue('58204.16832')
  await amount.fill('50')
  await expect(total).not.toHaveValue('')
  await send.click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(trades.first()).toHaveText(/50$/)
  await expect(balance).toHaveText(/58,154.16832$/)
  await tab('Buy').click()
  await expect(price).toHaveValue('0.2')
})

test('only data of the market in the title shows, and nothing is ordered before', async ({ page, world }) => {
  const { send, row, trades } = await open(page)
  await expect(row('Sell1')).toBeVisible()
  await world.control('chain.disturb', { method: 'get_limit_orders', do: 'hang' })
  await page.goto('/#/deal/ZORB.BTC_ZORB.USDT/buy')
  await expect(page.getByRole('heading', { name: 'BTC/USDT' })).toBeVisible()
  await expect(row('Sell1')).toHaveCount(0)
  await expect(trades.first()).toBeHidden()
  await expect(send).toBeDisabled()
  await world.control('chain.calm')
  await expect(row('Sell1')).toHaveText(/^Sell194,\d{3}/)
  await expect(send).toBeEnabled()
})

test('a refused order says why, and the form keeps its values', async ({ page, world }) => {
  const { price, amount, send, row, dialog } = await open(page)
  const notices = page.getByRole('button', { name: 'Close' })
  const showsError = async (text: string) => {
    await expect(page.getByText(text)).toBeVisible()
    await expect(notices).toHaveCount(1)
  }
  await row('Sell1').click()
  await send.click()
  await showsError('Please enter a valid amount and price')
  await amount.fill('1,5')
  await expect(amount).toHaveAttribute('aria-invalid', 'true')
  await amount.fill('1000000')
  await send.click()
  await showsError('Not enough USDT')
  await amount.fill('1')
  await price.fill('0.1')
  await send.click()
  await showsError('10% or more below the latest price')
  await world.control('endpoint.disturb', {
    path: 'isCreateOrder',
    do: 'answer',
    body: { code: '1', msg: '', data: false },
  })
  await row('Sell1').click()
  await amount.fill('7')
  await send.click()
  await showsError('cannot place orders in this market')
  await expect(amount).toHaveValue('7')
  await expect(dialog).toHaveCount(0)

  await world.control('endpoint.calm')
  await send.dblclick()
  await expect(dialog).toHaveCount(1)
  await dialog.getByRole('button', { name: 'cancel' }).click()
  await expect(dialog).toHaveCount(0)
  await expect(send).toBeEnabled()
  await expect(amount).toHaveValue('7')

  await amount.fill('1000000')
  await send.click()
  await showsError('Not enough USDT')
  await page.getByRole('link', { name: 'Chart' }).click()
  await expect(notices).toHaveCount(0)
})

test('a sale does not wait for a purchase, and both are confirmed one after the other', async ({ page, world }) => {
  const { price, amount, send, dialog, figure, tab } = await open(page)
  await world.control('endpoint.disturb', { path: 'isCreateOrder', do: 'hang', times: 1 })
  for (const [side, at] of [
    ['Buy', '0.21'],
    ['Sell', '0.22'],
  ] as const) {
    await tab(side).click()
    await price.fill(at)
    await amount.fill('5')
    await send.click()
  }
  await expect(figure('Sell price')).toBeVisible()
  await world.control('endpoint.calm')
  await dialog.getByRole('button', { name: 'cancel' }).click()
  await expect(figure('Buy price')).toBeVisible()
})

test('an order goes on after the login that the services want', async ({ page, world }) => {
  const { price, amount, send, dialog, figure } = await open(page)
  await price.fill('0.21')
  await amount.fill('5')
  await world.control('services.endSession', harbor)
  await send.click()
  await dialog.getByRole('textbox').fill(harbor.password)
  await dialog.getByRole('button', { name: 'Confirm' }).click()
  await expect(figure('Buy price')).toBeVisible()
})

test('an order goes on after a login on the login screen, but not for another user', async ({ page, world }) => {
  const { price, amount, send, dialog, figure } = await open(page)
  const sendWithoutLogin = async () => {
    await price.fill('0.21')
    await amount.fill('5')
    // Without the code the user is logged out.
    await world.control('services.wantCode', harbor)
    await world.control('services.endSession', harbor)
    await send.click()
    await dialog.getByRole('textbox').fill(harbor.password)
    await dialog.getByRole('button', { name: 'Confirm' }).click()
    await expect(page.getByRole('heading', { name: 'Security check' })).toBeVisible()
    await page.keyboard.press('Escape')
    await expect(page).toHaveURL(/accountLogin/)
  }
  await sendWithoutLogin()
  await world.control('services.wantCode', { ...harbor, wanted: false })
  await sendLogin(page, harbor)
  await expect(figure('Buy price')).toHaveText(/^0.21/)
  await expect(amount).toHaveValue('5')
  await dialog.getByRole('button', { name: 'cancel' }).click()

  await sendWithoutLogin()
  await sendLogin(page, brook)
  await expect(amount).toHaveValue('')
})

test('an order asks nothing once the user has left for another page, also while that loads', async ({
  page,
  world,
}) => {
  const { price, amount, send, dialog } = await open(page)
  await price.fill('0.21')
  await amount.fill('5')
  await page.route(/Kline/, () => {})
  const fees = { method: 'get_required_fees' } as const
  await world.control('chain.disturb', { ...fees, do: 'hang' })
  await send.click()
  await expect.poll(() => world.control('chain.calls', fees)).not.toEqual([])
  await page.getByRole('link', { name: 'Chart' }).click()
  await expect(page.getByRole('img', { name: 'Loading' })).toBeVisible()
  await expect(send).toHaveAttribute('aria-busy', 'true')
  await world.control('chain.calm')
  // The hidden form is busy for as long as its order waits for the user.
  await expect(send).toHaveAttribute('aria-busy', 'false')
  await expect(dialog).toHaveCount(0)
})

test('own orders are cancelled by a tap, a key or a drag, and go when they have ended', async ({ page, world }) => {
  const place = (price: number) =>
    world.control('chain.trade', { as: 'harbor-7', sells: [10 * price, 'ZORB.USDT'], wants: [10, 'ZORB.ZTK'] })
  for (const price of [0.11, 0.12, 0.13]) await place(price)
  const { trades: orders, dialog, tab } = await open(page)
  await tab('current list').click()
  await expect(orders).toHaveText([/0.11/, /0.12/, /0.13/, /0.235/])
  await expectAccessible(page)
  const confirm = () => dialog.getByRole('button', { name: 'confirm' }).click()

  await orders.first().getByRole('button', { name: 'Cancel' }).click()
  await expect(dialog).toContainText('Take this order off the market: buy 10 ZTK at 0.11 USDT')
  await confirm()
  await expect(orders).toHaveCount(3)
  await orders.first().getByRole('button', { name: 'Cancel' }).press('Enter')
  await confirm()
  await expect(orders).toHaveCount(2)

  await drag(page, orders.first(), -110)
  await expect(dialog).toHaveCount(0)
  await drag(page, orders.first(), -200)
  await confirm()
  await expect(orders).toHaveCount(1)

  await world.control('chain.trade', { as: 'tide-runner-5', sells: [700, 'ZORB.USDT'], wants: [2_500, 'ZORB.ZTK'] })
  await drag(page, orders.first(), 200)
  await expect(tab('sell')).toHaveAttribute('aria-selected', 'true')
})

test('an account with a single coin spends all of it, and still can cancel the order', async ({ page }) => {
  await logIn(page, brook)
  await page.goto(`${market}/buy`)
  const { price, total, balance, send, trades: orders, dialog, tab } = parts(page)
  await price.fill('0.2')
  // The rest would pay the fee of the order, but not the one for cancelling it.
  await total.fill('79.9958')
  await send.click()
  await expect(page.getByText('Insufficient funds to pay fees')).toBeVisible()
  await balance.click()
  await expect(total).toHaveValue('79.995558')
  await send.click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(balance).toHaveText(/0.000404$/)
  await tab('current list').click()
  await expect(orders).toContainText('79.995558')
  await orders.getByRole('button', { name: 'Cancel' }).click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(orders).toHaveCount(0)
})

test('an account with a single coin can cancel an order after it has sent everything else', async ({ page }) => {
  await logIn(page, brook)
  await page.goto(`${market}/buy`)
  const { price, amount, send, trades: orders, dialog, tab } = parts(page)
  await price.fill('0.2')
  await amount.fill('100')
  await send.click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await tab('current list').click()
  await expect(orders).toHaveCount(1)
  await page.goto('/#/transfer?to=marble-21')
  await page.getByRole('button', { name: /^59.99/ }).click()
  await page.getByRole('button', { name: 'send' }).click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByRole('button', { name: /^0.000404/ })).toBeVisible()
  await page.goto(`${market}/buy`)
  await tab('current list').click()
  await orders.getByRole('button', { name: 'Cancel' }).click()
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(orders).toHaveCount(0)
})

test('a tap on an empty balance leaves the typed amount alone', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transaction/TIDETICKET_ZORB.USDT/sell')
  await expect(page.getByLabel('fee BTS')).toHaveValue('0.48')
  const amount = page.getByLabel('amount TIDETICKET')
  await amount.fill('5')
  const { balance } = parts(page)
  await expect(balance).toHaveText(/ 0$/)
  await balance.click()
  await expect(amount).toHaveValue('5')
})

test('a balance that is tapped before the fee is known is spent as soon as it is', async ({ page, world }) => {
  await logIn(page, brook)
  // The fee, without which the balance cannot be spent, stands in this object.
  await world.control('chain.disturb', { method: 'get_objects', argument: '2.0.0', do: 'hang' })
  await page.reload()
  await page.goto(`${market}/buy`)
  const { price, total, balance } = parts(page)
  await price.fill('0.2')
  await balance.click()
  await expect(balance).toHaveAttribute('aria-busy', 'true')
  await expect(total).toHaveValue('')
  await world.control('chain.calm')
  await expect(total).toHaveValue('79.995558')
  await expect(balance).not.toHaveAttribute('aria-busy')
})

test('visitors see the market, and the button leads to the login', async ({ page }) => {
  await page.goto(`${market}/buy`)
  const { row, trades, balance } = parts(page)
  await expect(row('Sell1')).toBeVisible()
  await expect(trades.first()).toBeVisible()
  await expect(balance).toHaveText(/0$/)
  await page.getByRole('button', { name: 'Log in' }).click()
  await expect(page).toHaveURL(/accountLogin/)
})

test('a market that does not exist, or is the wrong way round, has a way on', async ({ page }) => {
  for (const address of ['BTS_NOSUCH', 'BTS', 'BTS_BTS', 'NOSUCH_HARBORICE']) {
    await page.goto(`/#/deal/${address}/buy`)
    await expect(page.getByText('There is no such market')).toBeVisible()
  }
  await page.getByRole('link', { name: 'All markets' }).click()
  await expect(page).toHaveURL(/exchanging$/)
  await page.goto('/#/deal/BTS_HARBORICE/sell')
  await expect(page).toHaveURL(/deal\/HARBORICE_BTS\/sell$/)
  await page.goBack()
  await expect(page).toHaveURL(/exchanging$/)
})

test('the views of the older page have addresses, and it names fee and balance', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transaction/ZORB.ZTK_ZORB.USDT')
  const { tab, row, send, dialog, trades } = parts(page)
  await expect(page.getByLabel('fee BTS')).toHaveValue('0.48')
  // 12,480 USDT, at 0.2 to 0.3 each.
  await expect(page.getByRole('paragraph').filter({ hasText: 'buy ZTK:' })).toHaveText(/: [456]\d,\d{3}\./)
  await expectAccessible(page)
  await tab('sell').click()
  await expect(page).toHaveURL(/\/sell$/)
  await tab('History').click()
  await expect(trades.first()).toBeVisible()
  await page.goBack()
  await expect(tab('sell')).toHaveAttribute('aria-selected', 'true')

  // The second row holds everything down to it.
  const offers = page.locator('section button')
  await offers.nth(4).click()
  await expect(page.getByLabel('amount ZTK')).not.toHaveValue('')
  const amount = Number(await page.getByLabel('amount ZTK').inputValue())
  const shown = async (place: number) => Number((await offers.nth(place).innerText()).split('\n')[1]?.replace(',', ''))
  expect(amount).toBeCloseTo((await shown(4)) + (await shown(5)), 3)
  await send.click()
  const confirm = dialog.getByRole('button', { name: 'confirm' })
  await expectBriefly(page, /^Order placed: sell [\d,.]+ ZTK at 0.2\d+ USDT$/m, () => confirm.click())
  await tab('History').click()
  await page.getByRole('button', { name: 'My trades' }).click()
  await expect(trades.first()).toHaveText(/#\d/)
  await expect(row('Sell1')).toHaveCount(0)
})

test('the older page says that trades could not be read, and shows them once they can be', async ({ page, world }) => {
  await world.control('chain.disturb', { method: 'get_fill_order_history', do: 'refuse', text: 'Closed' })
  await page.goto('/#/transaction/ZORB.ZTK_ZORB.USDT/history')
  await expect(page.getByRole('button', { name: 'Load again' })).toBeVisible()
  await world.control('chain.calm')
  await expect(parts(page).trades.first()).toBeVisible()
})

test('the form names the whole fee of a short, which also borrows what it sells', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transaction/HARBORICE_BTS/sell')
  const { send, figure } = parts(page)
  await page.getByLabel('price BTS').fill('0.35')
  const amount = page.getByLabel('amount HARBORICE')
  await amount.fill('20')
  await expect(page.getByLabel('fee BTS')).toHaveValue('0.96')
  // The collateral leaves nothing for the fee in its own asset.
  await amount.fill('21500')
  const fee = page.getByLabel('fee USDT')
  await expect(fee).toHaveValue(/\d/)
  const named = await fee.inputValue()
  await send.click()
  await expect(figure('Fee')).toHaveText(new RegExp(`^${named}\\sZORB.USDT$`))
})

test('trades of the user are found behind a hundred other operations', async ({ page, world }) => {
  const fields = { from: '1.2.1124512', to: '1.2.1124470', amount: { amount: 1, asset_id: '1.3.0' } }
  await world.control('chain.holdBlocks')
  for (let sent = 0; sent < 100; sent += 1) {
    await world.control('chain.act', { as: 'marble-21', operation: 'transfer', fields })
  }
  await world.control('chain.holdBlocks', { held: false })
  await logIn(page)
  await page.goto('/#/transaction/ZORB.ZTK_ZORB.USDT/history')
  await page.getByRole('button', { name: 'My trades' }).click()
  await expect(parts(page).trades).toHaveCount(1)
})

test('forms, lists and book fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const address of [
      'deal/ZORB.ZTK_ZORB.USDT',
      'deal/ZORB.ZTK_ZORB.BTC',
      'deal/ZORB.BTC_ZORB.USDT',
      'transaction/ZORB.ZTK_ZORB.USDT',
    ]) {
      for (const view of ['buy', 'orders']) {
        await page.goto(`/#/${address}/${view}`)
        // A row of the book, the user's order in it, or that there is none.
        await expect(
          page
            .getByRole('tabpanel')
            .getByText(/\d,\d{3}\.\d{4}$|^[^\d]+$/)
            .last(),
        ).toBeVisible()
        expect(await cutOff(page.locator('main :not(input, .for-screen-readers)'))).toEqual([])
      }
    }
  })
})
