import type { Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { brook, harbor, logIn, sendLogin } from './logIn'
import { pass, stopClock } from './time'

test.use({ locale: 'en-US' })

function form(page: Page) {
  return {
    from: page.getByLabel('from:'),
    to: page.getByLabel('to:'),
    amount: page.getByLabel('amount:', { exact: true }),
    asset: page.getByLabel('amount: assets'),
    memo: page.getByLabel('memo message'),
    balance: page.getByRole('button', { name: /^[\d,.]+ \w+$/ }),
    send: page.getByRole('button', { name: 'send' }),
  }
}

async function open(page: Page, link = ''): Promise<ReturnType<typeof form>> {
  await logIn(page)
  await page.goto(`/#/transfer${link}`)
  await expect(form(page).from).toHaveValue('harbor-7')
  await expect(form(page).amount).toBeVisible()
  return form(page)
}

const dialog = (page: Page) => page.getByRole('dialog')
const row = (page: Page, label: string) => page.getByRole('dialog').locator('.row', { hasText: label })

test('the confirm dialog names what the form shows, and the chain gets it', async ({ page, world }) => {
  const { to, amount, asset, memo, balance, send } = await open(page)
  await expect(page.getByText('ordinary member #1124470')).toBeVisible()
  await to.fill('#1124512')
  await expect(page.getByText('marble-21')).toBeVisible()
  await asset.selectOption('ZTK')
  await amount.fill('1008.2')
  await expect(amount).toHaveValue('1,008.2')
  await memo.fill('三月货款')
  await expect(balance).toHaveText(/58,204.16832\sZTK/)
  await expectAccessible(page)
  await send.click()

  await expect(dialog(page).locator('.hero')).toHaveText(/1,008.2\sZORB.ZTK/)
  await expect(row(page, 'to:')).toContainText('marble-21')
  await expect(row(page, 'memo message')).toContainText('三月货款')
  const confirm = dialog(page).getByRole('button', { name: 'confirm' })
  await expect(confirm).toHaveAccessibleDescription(/1,008.2\s+ZORB.ZTK to: marble-21 memo message 三月货款 fee 0/)
  await expectBriefly(page, /1,008.2\sZORB.ZTK sent to marble-21/, () => confirm.click(), 2)
  await expect(balance).toHaveText(/57,195.96832\sZTK/)
  const [call] = await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })
  expect(call?.params[1]).toMatchObject({
    operations: [
      [0, { from: '1.2.1124470', to: '1.2.1124512', amount: { amount: '100820000', asset_id: '1.3.4346' } }],
    ],
  })
  await expect(amount).toHaveValue('1,008.2')
})

test('nothing can be sent while the payee is looked up, or does not exist', async ({ page, world }) => {
  const { to, amount, send } = await open(page, '?asset=ZORB.USDT&amount=5&to=marble-21')
  await expect(send).toBeEnabled()
  await to.fill('marble-2')
  await to.blur()
  await expect(send).toBeDisabled()
  await expect(page.getByRole('alert')).toHaveText('This user does not exist')

  await world.control('chain.disturb', { method: 'get_full_accounts', argument: 'pebble-3', do: 'hang' })
  await to.fill('pebble-3')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(send).toBeDisabled()
  await world.control('chain.calm')
  await expect(send).toBeEnabled()

  for (const [nothing, remarks] of [
    ['0.0', ['Pay at least 0.000001 USDT']],
    ['0.0000001', ['Pay at least 0.000001 USDT']],
    ['1,5', ['“1,5” is not an amount']],
    ['12abc', ['“12abc” is not an amount']],
    ['', []],
  ] as const) {
    await amount.fill(nothing)
    await expect(send).toBeDisabled()
    await expect(amount).toHaveValue(nothing)
    await amount.blur()
    await expect(page.getByRole('alert')).toHaveText(remarks)
  }
})

test('a link that names an asset that does not exist says so, and another one can be chosen', async ({ page }) => {
  const { amount, asset, send } = await open(page, '?asset=NOSUCH&amount=5&to=marble-21')
  await expect(page.getByRole('alert')).toHaveText('There is no asset NOSUCH')
  await expect(send).toBeDisabled()
  await asset.selectOption('USDT')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(amount).toHaveValue('5')
  await expect(send).toBeEnabled()
})

test('a visitor with a payment link logs in first, and finds the payment filled in', async ({ page }) => {
  await page.goto('/#/transfer?asset=ZORB.USDT&amount=10&to=marble-21')
  await page.getByRole('link', { name: 'Log in' }).click()
  await sendLogin(page, harbor)
  const { from, to, amount, send } = form(page)
  await expect(from).toHaveValue('harbor-7')
  await expect(to).toHaveValue('marble-21')
  await expect(amount).toHaveValue('10')
  await expect(send).toBeEnabled()
})

test('only accounts of the user can pay', async ({ page }) => {
  const { from, amount, send } = await open(page, '?amount=5&to=pebble-3')
  await from.fill('marble-21')
  await from.blur()
  await expect(page.getByRole('alert')).toHaveText("it's not your account")
  await expect(send).toBeDisabled()
  await from.fill('in-care-4')
  await expect(send).toBeEnabled()
  await expect(amount).toHaveValue('5')
})

test('after a restart the user pays as before, once the password has opened the keys', async ({ page }) => {
  const { balance, send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  await page.reload()
  await send.click()
  await dialog(page).getByLabel('Password').fill('wrong-lantern-19')
  await page.keyboard.press('Enter')
  await expect(dialog(page).getByRole('alert')).toBeVisible()
  await dialog(page).getByLabel('Password').fill(harbor.password)
  await page.keyboard.press('Enter')
  await expect(dialog(page).locator('.hero')).toHaveText(/100\sZORB.USDT/)
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(balance).toHaveText(/12,380.3521\sUSDT/)
})

test('a payment that fails says why and leaves the form as it is; the next one works', async ({ page, world }) => {
  const { amount, memo, balance, send } = await open(page, '?asset=ZORB.ZDV&amount=641&to=marble-21&memo=thanks')
  await expect(page.getByRole('alert')).toHaveText('Not enough balance')
  await expect(send).toBeDisabled()
  await amount.fill('640')
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'refuse', text: 'Closed', times: 1 })
  await send.click()
  await expect(page.getByRole('alert')).toContainText('Closed')

  await send.click()
  await expect(page.getByRole('alert')).toHaveCount(0)
  await world.control('chain.disturb', {
    method: 'broadcast_transaction_with_callback',
    do: 'refuse',
    text: 'Refused',
    times: 1,
  })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  const refusal = page.getByRole('alertdialog')
  await expect(refusal.getByRole('alert')).toContainText('Refused')
  await refusal.getByRole('button', { name: 'cancel' }).click()
  await expect(amount).toHaveValue('640')
  await expect(memo).toHaveValue('thanks')

  // What is left pays the fee, that for the memo included.
  await balance.click()
  await send.click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(balance).toHaveText(/^0\sZDV$/)
})

test('an account with a single coin pays the fee in it, however much that is, and can send the rest', async ({
  page,
  world,
}) => {
  await logIn(page, brook)
  await page.goto('/#/transfer?amount=80&to=marble-21')
  const { amount, asset, balance, send } = form(page)
  await expect(page.getByRole('alert')).toHaveText('Insufficient funds to pay fees')
  await expect(send).toBeDisabled()
  await balance.click()
  await expect(amount).toHaveValue('79.959629')
  await send.click()
  await expect(row(page, 'fee')).toContainText(/0.040371\sZORB.USDT/)
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(balance).toHaveText(/^0\sUSDT$/)

  const tickets = { from: '1.2.1124610', to: '1.2.1124603', amount: { amount: 3, asset_id: '1.3.4381' } }
  await world.control('chain.act', { as: 'tide-runner-5', operation: 'transfer', fields: tickets })
  await asset.selectOption('TIDETICKET')
  await amount.fill('2')
  await send.click()
  await expect(row(page, 'fee')).toContainText(/1\sTIDETICKET/)
  await expect(dialog(page)).toContainText('This fee is worth 480 BTS. Usually it is 4.8 BTS')
})

test('neither hasty fingers nor a lost answer pay twice', async ({ page, world }) => {
  const { balance, send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  const sent = async () =>
    (await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).length
  await send.dblclick()
  await dialog(page).getByRole('button', { name: 'confirm' }).dblclick()
  await expect(balance).toHaveText(/12,380.3521\sUSDT/)
  await expect(send).toBeEnabled()
  expect(await sent()).toBe(1)

  await world.control('chain.disturb', { method: 'broadcast_transaction_with_callback', do: 'cut', times: 1 })
  await world.control('chain.disturb', { method: 'get_block', do: 'hang' })
  await send.press('Enter')
  await expect(dialog(page).getByRole('button', { name: 'confirm' })).toBeFocused()
  await expect(dialog(page).getByRole('button', { name: 'confirm' })).toBeEnabled()
  await page.keyboard.press('Enter')
  await expect(page.getByText('Looking for it on the chain')).toBeVisible()
  const answer = () => world.control('chain.calm', { method: 'get_block' })
  await expectBriefly(page, /100\sZORB.USDT sent to marble-21/, answer, 2)
  await expect(balance).toHaveText(/12,280.3521\sUSDT/)
  await expect(send).toBeEnabled()
  expect(await sent()).toBe(2)
})

test('a payment through a node that has stopped shows as paid by another one, and nothing invites to pay again', async ({
  page,
  world,
}) => {
  await page.clock.install()
  const { balance, send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  const [node = ''] = Object.keys((await world.control('sockets.count')).open)
  await send.click()
  await world.control('chain.holdNode', { address: node })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()

  const paid = page.getByText('100 ZORB.USDT sent to marble-21').first()
  await expect(async () => {
    await world.control('clock.advance', { ms: 3000 })
    await page.clock.runFor(3000)
    await expect(page.getByText('before you send it again')).toHaveCount(0)
    if ((await paid.count()) === 0) await expect(send).toHaveAttribute('aria-busy', 'true')
    await expect(paid).toBeVisible({ timeout: 100 })
  }).toPass()
  await expect(balance).toHaveText(/12,380.3521\sUSDT/)
  expect(Object.keys((await world.control('sockets.count')).open)).not.toContain(node)
})

test('after a restart nothing can be paid until the result of the last payment is known, in any page', async ({
  page,
  world,
  context,
}) => {
  const payment = '?asset=ZORB.USDT&amount=100&to=marble-21'
  const { send } = await open(page, payment)
  await send.click()
  await world.control('chain.disturb', { method: 'broadcast_transaction_with_callback', do: 'cut', times: 1 })
  await world.control('chain.disturb', { method: 'get_block', do: 'hang' })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  const searching = 'Looking for it on the chain'
  await expect(page.getByText(searching)).toBeVisible()

  await page.reload()
  const other = await context.newPage()
  await other.goto(`/#/transfer${payment}`)
  for (const each of [page, other]) {
    await expect(each.getByText(searching)).toBeVisible()
    await expect(form(each).send).toHaveAttribute('aria-busy', 'true')
    // It stays, because it says why the button is busy.
    await expect(each.getByRole('button', { name: 'close' })).toHaveCount(0)
  }
  // The notice covers nothing.
  await other.goto('/#/deal/ZORB.ZTK_ZORB.USDT')
  await other.getByRole('tab', { name: 'sell' }).click()
  await expect(other.getByRole('tab', { name: 'sell' })).toHaveAttribute('aria-selected', 'true')
  await expect(other.getByText(searching)).toBeVisible()

  await world.control('chain.calm', { method: 'get_block' })
  for (const each of [page, other]) await expect(each.getByText('100 ZORB.USDT sent to marble-21')).toBeVisible()
  await expect(form(page).balance).toHaveText(/12,380.3521\sUSDT/)
  await expect(form(page).send).toHaveAttribute('aria-busy', 'false')
})

test('who restarts while the chain pauses reads of the last payment, and cannot pay again', async ({ page, world }) => {
  await page.clock.install()
  const { send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  await send.click()
  await world.control('chain.holdBlocks')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  const searching = page.getByText('Please don’t send it again')
  await expect(searching).toBeVisible()
  await pass(page, world, 90)
  await page.reload()
  await expect(page.getByText(/^No current data/)).toBeVisible()
  await expect(searching).toBeVisible()

  // The first search finds no node, so that the form opens.
  await world.control('endpoint.disturb', { path: '/ws/*', do: 'refuse' })
  await page.reload()
  await expect(page.getByText('The node')).toBeVisible()
  await world.control('endpoint.calm')
  await expect(send).toHaveAttribute('aria-busy', 'true')
  await world.control('chain.holdBlocks', { held: false })
  await expect(page.getByText('Did not happen: “100 ZORB.USDT sent to marble-21”')).toBeVisible()
  await expect(send).toHaveAttribute('aria-busy', 'false')
})

test('a key that is held down, and taps meant for the form, confirm no payment', async ({ page, world }) => {
  await page.clock.install()
  const { send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  const sent = () => world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })
  const confirm = dialog(page).getByRole('button', { name: 'confirm' })
  await expect(send).toBeEnabled()
  await stopClock(page)

  await send.focus()
  // Without `up` in between, these are repeats of one press.
  const holdEnter = () => page.keyboard.down('Enter')
  await holdEnter()
  await expect(confirm).toBeVisible()
  await holdEnter()
  await page.clock.runFor(500)
  await expect(confirm).toBeEnabled()
  await holdEnter()
  await page.keyboard.up('Enter')
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  // The page takes no taps right after a dialog has closed.
  await page.clock.runFor(500)

  await send.click()
  await confirm.dispatchEvent('click')
  await page.clock.runFor(499)
  await confirm.dispatchEvent('click')
  await page.clock.runFor(1)
  await expect(confirm).toBeEnabled()
  // Another page has paid meanwhile, and the dialog asks about it. The second tap of a double tap is no answer.
  await page.evaluate(() => localStorage.setItem('_vantrix_wallet__latestPayment', '2000000000000000'))
  await confirm.click()
  const again = page.getByRole('alertdialog').getByRole('button', { name: 'confirm' })
  await again.dispatchEvent('click')
  await page.clock.runFor(500)
  await expect(again).toBeEnabled()
  expect(await sent()).toHaveLength(0)
  await again.click()
  await expect.poll(sent).toHaveLength(1)
})

test('what is typed while a payment is prepared changes nothing', async ({ page, world }) => {
  await page.clock.install()
  const { to, amount, asset, balance, send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  await expect(send).toBeEnabled()
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'hang' })
  await stopClock(page)
  await send.click()
  await expect(send).toBeDisabled()
  for (const field of [to, amount]) {
    await field.focus()
    await page.keyboard.type('9')
  }
  await balance.click({ force: true })
  await expect(asset).toBeDisabled()
  await expect(to).toHaveValue('marble-21')
  await expect(amount).toHaveValue('100')
  await world.control('chain.calm')
  await page.clock.resume()
  await expect(dialog(page).locator('.hero')).toHaveText(/^100\sZORB.USDT$/)
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  await amount.fill('99')
  await expect(amount).toHaveValue('99')
})

test('a memo is sent as it reads: neither a link nor a copied text can turn it round', async ({ page }) => {
  const reversed = '\u202e54321'
  const link = `?asset=ZORB.USDT&amount=5&to=marble-21&memo=${encodeURIComponent(reversed)}`
  const { memo, send } = await open(page, link)
  await expect(memo).toHaveValue('54321')
  await memo.fill(reversed)
  await send.click()
  await expect(row(page, 'memo message').locator('dd')).toHaveText('54321')
})

test('a payment that is declined after an equal one neither passes for sent nor denies that one', async ({
  page,
  world,
}) => {
  const { send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  const result = page.getByRole('main').getByText('sent to marble-21')
  await send.click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(result).toBeVisible()
  await send.click()
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  await expect(send).toBeEnabled()
  await expect(result).toHaveCount(0)

  await world.control('chain.disturb', { method: 'get_objects', do: 'hang' })
  await send.click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  const stopped = page.getByText('What you sent earlier is not affected')
  await expect(stopped).toBeVisible()
  await expect(page.getByText('Nothing has been paid')).toHaveCount(0)
  // It would deny the next payment.
  await world.control('chain.calm')
  await send.click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(result).toBeVisible()
  expect(await stopped.count()).toBe(0)
})

test('going back in the history declines the payment', async ({ page, world }) => {
  const { send } = await open(page, '?asset=ZORB.USDT&amount=100&to=marble-21')
  const stopped = page.getByText('Stopped before it was sent')
  await send.click()
  await expect(dialog(page)).toBeVisible()
  await page.goBack()
  await expect(dialog(page)).toHaveCount(0)
  await expect(page).not.toHaveURL(/transfer/)
  await expect(stopped).toHaveCount(0)

  await page.goForward()
  await send.click()
  await expect(dialog(page)).toBeVisible()
  await world.control('chain.disturb', { method: 'get_objects', do: 'hang' })
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(dialog(page).getByRole('button', { name: 'confirm' })).toHaveAttribute('aria-busy', 'true')
  await page.goBack()
  await expect(stopped).toBeVisible()
  await world.control('chain.calm')
  expect(await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).toHaveLength(0)
})

test('the cursor stays at its digit while commas come and go', async ({ page }) => {
  const { amount } = await open(page)
  await amount.fill('1234567')
  // On a Mac "Home" does not move the cursor.
  for (const _ of '1,234,567') await amount.press('ArrowLeft')
  await amount.pressSequentially('98')
  await amount.press('Backspace')
  await amount.pressSequentially('0')
  await expect(amount).toHaveValue('901,234,567')
})

test.describe('on a phone that writes 1,5', () => {
  test.use({ locale: 'vi-VN' })

  test('the keyboard for an amount has a point', async ({ page }) => {
    await logIn(page)
    await page.goto('/#/transfer?asset=ZORB.USDT&amount=0.5')
    await expect(page.locator('main [inputmode]')).toHaveAttribute('inputmode', 'text')
  })
})

test('long entries show whole in web views whose fields do not grow by themselves', async ({ page }) => {
  await page.route('**/*.css', async route => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replaceAll('field-sizing', 'unknown') })
  })
  const { amount, asset } = await open(page)
  await expect(asset).toBeVisible()
  await amount.fill('1121499.12345')
  expect(await cutOff(page.locator('main input'))).toEqual([])

  await page.goto('/#/settings/import-key')
  const key = page.getByLabel('Account private key')
  await key.fill('5'.repeat(150))
  expect(await key.evaluate(field => field.scrollHeight - field.clientHeight)).toBeLessThan(2)
})

test('on a phone held sideways the user passes payee, memo and fee before the button that confirms', async ({
  page,
  world,
}) => {
  await page.setViewportSize({ width: 568, height: 320 })
  const { send } = await open(page, '?asset=ZORB.USDT&amount=5&to=marble-21&memo=March')
  await send.click()
  const confirm = dialog(page).getByRole('button', { name: 'confirm' })
  await expect(dialog(page).locator('.hero')).toBeInViewport({ ratio: 1 })
  await expect(confirm).toBeEnabled()
  await expect(confirm).not.toBeInViewport()
  await expect(dialog(page).locator(':focus')).toHaveAccessibleDescription(/5\s+ZORB.USDT to: marble-21/)
  await page.keyboard.press('Enter')
  for (const label of ['to:', 'memo message', 'fee']) {
    const [above, below] = [await row(page, label).boundingBox(), await confirm.boundingBox()]
    expect(above && below && above.y + above.height <= below.y).toBe(true)
  }
  expect(await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).toEqual([])
  await expectBriefly(page, /5\sZORB.USDT sent to marble-21/, () => confirm.click(), 2)
})

test('form and confirm dialog fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    await page.goto('/#/transfer?asset=ZORB.ZTK&amount=58203.12345&to=zorb-registrar')
    await page.locator('main [type=submit]').click()
    await expect(dialog(page).locator('.row')).toHaveCount(2)
    expect(await cutOff(page.locator('form, form :not(input)'))).toEqual([])
    await expect(dialog(page).locator('.hero')).toBeInViewport({ ratio: 1 })
    await expect(dialog(page).locator('[type=submit]')).toBeInViewport({ ratio: 1 })
    await page.keyboard.press('Escape')
  })
})
