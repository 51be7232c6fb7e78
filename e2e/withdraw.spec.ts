import type { Page } from '@playwright/test'
import { addressOf } from '../sandbox/desk/addresses.ts'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, type TestWorld, test } from './fixtures'
import { brook, harbor, logIn } from './logIn'

test.use({ locale: 'en-US' })

const btc = addressOf('BTC', 'a friend')
const eth = addressOf('ETH', 'a friend')

function form(page: Page) {
  return {
    address: page.getByLabel('Withdrawal address'),
    amount: page.getByLabel('Amount'),
    send: page.getByRole('button', { name: 'Confirm', exact: true }),
  }
}

async function open(page: Page, coin = 'BTC', person = harbor) {
  await logIn(page, person)
  await page.goto('/#/account/recDraw')
  await page.getByRole('button', { name: `Withdraw ${coin}`, exact: true }).click()
  await expect(form(page).send).toBeVisible()
  return form(page)
}

/** Requests a code, and types it. */
async function enterCode(page: Page, world: TestWorld): Promise<void> {
  const inbox = () => world.control('services.inbox')
  const { length } = await inbox()
  await page.getByRole('button', { name: 'Get code' }).click()
  await expect(page.getByText('until you can get a new code')).toBeVisible()
  await expect.poll(inbox).toHaveLength(length + 1)
  await page.getByLabel('Code from the text message').fill((await inbox()).at(-1)?.code ?? '')
  await page.getByRole('button', { name: 'Verify' }).click()
}

/** Follows the notice about a missing contact, and waits for the page that shows the new one. */
async function bindEmail(page: Page, world: TestWorld): Promise<void> {
  await page.getByRole('link', { name: 'Add one now' }).click()
  await page.getByRole('button', { name: 'Email address' }).click()
  await page.getByLabel('Email address').fill('tide@shore.example')
  await page.getByRole('button', { name: 'Get code' }).click()
  await expect(page.getByText('until you can get a new code')).toBeVisible()
  await expect.poll(() => world.control('services.inbox')).toHaveLength(1)
  const [message] = await world.control('services.inbox')
  await page.getByLabel('Verification code').fill(message?.code ?? '')
  await page.getByRole('button', { name: 'Submit' }).click()
  await expect(page).toHaveURL(/certification$/)
}

const dialog = (page: Page) => page.getByRole('dialog')

/** Confirms the payment, and waits until it is in a block and the form is empty. */
async function agree(page: Page): Promise<void> {
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(form(page).address).toHaveValue('')
  await expect(form(page).amount).toHaveValue('')
}

test('a new address takes a code, a known one none; both are paid out as shown', async ({ page, world }) => {
  const { address, amount, send } = await open(page)
  await expectAccessible(page)
  // Copies can hold characters that do not show, such as this one for a picture.
  await address.fill(`${btc.slice(0, 20)}\ufffc${btc.slice(20)}`)
  await amount.fill('0.012345678')
  // A phone held sideways, with its keyboard open.
  await page.setViewportSize({ width: 568, height: 150 })
  await send.click()
  await expect(page.getByRole('radio', { name: 'The code goes to' })).toBeFocused()
  await expect(page.getByText('0.01234567 BTC')).toBeInViewport()
  await page.keyboard.press('Enter')
  await expect(page.getByRole('alert')).toHaveText('Enter the code')
  await page.setViewportSize({ width: 360, height: 640 })
  await expectAccessible(page)
  await expect(page.getByRole('main')).toContainText(`0.01234567 BTCWithdrawal address${btc}`)
  await enterCode(page, world)
  await expect(dialog(page)).toContainText(btc)
  await expect(dialog(page)).toContainText(/Arrives0.01184567\sBTC/)
  await agree(page)
  await expect(page.getByRole('alert')).toHaveCount(0)

  await address.fill(btc)
  await amount.fill('0.01')
  await send.click()
  await agree(page)
  expect(await world.control('desk.payouts')).toMatchObject([
    { account: 'harbor-7', coin: 'BTC', address: btc, amount: '0.01234567', received: '0.01184567' },
    { account: 'harbor-7', coin: 'BTC', address: btc, amount: '0.01' },
  ])
  expect(await world.control('desk.unassigned')).toEqual([])

  await page.getByRole('link', { name: 'Back' }).click()
  await page.getByRole('tab', { name: 'Withdrawals' }).click()
  await expect(page.getByRole('row')).toHaveCount(3)
})

test('an account with a single coin hears of the fee before it takes a code', async ({ page, world }) => {
  await world.control('services.setRealName', { account: brook.account, flag: 3 })
  const { address, amount, send } = await open(page, 'USDT', brook)
  await address.fill(addressOf('USDT', 'a friend'))
  await amount.fill('80')
  await send.click()
  await expect(page.getByText('Insufficient funds to pay fees')).toBeVisible()
  await amount.fill('79.9')
  await send.click()
  await enterCode(page, world)
  await agree(page)
  await expect.poll(() => world.control('desk.payouts')).toMatchObject([{ coin: 'USDT', amount: '79.9' }])
})

test('a result belongs to the address that stands in the field, however late it comes', async ({ page, world }) => {
  const { address, amount, send } = await open(page)
  await world.control('endpoint.disturb', { path: 'address/validator', do: 'hang' })
  await address.fill(btc)
  await amount.fill('0.02')
  // The check of the first address is running, and will succeed.
  await address.fill(eth)
  await send.dblclick()
  await expect(send).toHaveAttribute('aria-busy', 'true')
  await expectBriefly(page, /Enter a valid withdrawal address/, () => world.control('endpoint.calm'))
  await expect(page.getByText('not a valid address for this coin')).toBeVisible()
  await expect(send).toHaveAttribute('aria-busy', 'false')
  await expect(dialog(page)).toHaveCount(0)
  await expect(address).toHaveValue(eth)
  await expect(amount).toHaveValue('0.02')
})

test('amounts are checked as a whole, and again on submit', async ({ page }) => {
  const { address, amount, send } = await open(page)
  await address.fill(btc)
  for (const [typed, remark, left] of [
    ['1,5', 'Enter a valid amount', '1,5'],
    ['0.001', 'The minimum is 0.01', '0.001'],
    ['0.07', 'More than your balance', ''],
  ] as const) {
    await amount.fill(typed)
    await amount.blur()
    await expect(page.getByRole('alert')).toHaveText(remark)
    await expect(amount).toHaveValue(left)
    await amount.fill(typed)
    await amount.press('Enter')
    await expect(page.getByText(remark).last()).toBeVisible()
  }
  await expect(send).toBeEnabled()
  await expect(dialog(page)).toHaveCount(0)
})

test('a withdrawal that fails says why, and leaves the form as it is', async ({ page, world }) => {
  const { address, amount, send } = await open(page)
  await address.fill(btc)
  await amount.fill('0.02')
  const waysBack = [
    () => page.goBack(),
    () => page.getByRole('link', { name: 'Back' }).click(),
    () => page.getByRole('button', { name: 'Back', exact: true }).click(),
  ]
  for (const goBack of waysBack) {
    await send.click()
    await expect(page.getByRole('button', { name: 'Get code' })).toBeVisible()
    await goBack()
    await expect(address).toHaveValue(btc)
    await expect(amount).toHaveValue('0.02')
  }

  await send.click()
  await world.control('endpoint.disturb', { path: 'verifyInfo', do: 'hang' })
  await enterCode(page, world)
  await page.goBack()
  await expectBriefly(page, /^Verified$/m, () => world.control('endpoint.calm'))

  // The late result has not left the form, too.
  await send.click()
  await world.control('endpoint.disturb', { path: 'isWithdraw', do: 'answer', body: { code: '1', data: false } })
  await enterCode(page, world)
  await expect(page.getByRole('alert')).toHaveText('This account cannot withdraw this coin at the moment')
  await world.control('endpoint.calm')
  const memo = { code: '1', data: `03|BTC|${eth}` }
  await world.control('endpoint.disturb', { path: 'verifyInfo', do: 'answer', body: memo })
  await send.click()
  await enterCode(page, world)
  await expect(dialog(page)).toContainText(`You typed: ${btc} This payment names: ${eth}`)
  await dialog(page).getByRole('button', { name: 'cancel' }).click()
  await world.control('endpoint.disturb', { path: 'valAddressUse', do: 'cut' })
  await send.click()
  await expect(page.getByRole('alert')).toContainText('server')
  await expect(address).toHaveValue(btc)
  await expect(amount).toHaveValue('0.02')
  expect(await world.control('desk.unassigned')).toEqual([])

  // No way back has left a second entry of the form in the history.
  await world.control('endpoint.calm')
  await send.click()
  await expect(page.getByRole('button', { name: 'Get code' })).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(address).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(/recDraw$/)
})

test('a user who leaves while a withdrawal is being checked stays away', async ({ page, world }) => {
  const { address, amount, send } = await open(page)
  await address.fill(btc)
  await amount.fill('0.02')
  await world.control('endpoint.disturb', { path: 'valAddressUse', do: 'hang' })
  const question = page.waitForResponse(/valAddressUse/)
  await send.click()
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(page).toHaveURL(/recDraw$/)
  await world.control('endpoint.calm')
  await (await question).finished()
  await page.getByRole('tab', { name: 'Withdrawals' }).click()
  await expect(page).toHaveURL(/recDraw$/)
})

test('the chain’s own coin goes to another account, in whole coins', async ({ page, world }) => {
  const { amount, send } = await open(page, 'BTS')
  await expect(page.getByRole('main')).toContainText('at once, without a code')
  const payee = page.getByLabel('Recipient account')
  for (const [typed, remark] of [
    ['12.5', /Enter a whole number/],
    ['4', /The minimum is 5/],
    ['007', /Enter the name of an existing account/],
  ] as const) {
    await amount.fill(typed)
    await expectBriefly(page, remark, () => send.click())
    await expect(amount).toHaveValue(typed)
  }
  await page.getByLabel('Memo').fill('\u202efor the boat')
  await expect(page.getByLabel('Memo')).toHaveValue('for the boat')
  await expectAccessible(page)
  await world.control('chain.disturb', { method: 'get_full_accounts', argument: 'marble-21', do: 'hang' })
  await payee.fill('marble-21')
  await send.click()
  await expect(send).toHaveAttribute('aria-busy', 'true')
  await world.control('chain.calm')
  await expect(dialog(page)).toContainText('marble-21')
  await expect(dialog(page)).toContainText('for the boat')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page).toHaveURL(/recDraw$/)
  await expect(page.getByText('21,493.00231')).toBeVisible()
  expect(await world.control('desk.unassigned')).toEqual([])
})

test('a withdrawal of the chain’s own coin leaves an empty form, also to a user who goes back and forward', async ({
  page,
}) => {
  await open(page, 'BTS')
  // The page that comes next has to load again.
  await page.reload()
  const { amount, send } = form(page)
  await page.getByLabel('Recipient account').fill('marble-21')
  await amount.fill('5')
  const nextPage = /RechargeWithdraw-/
  await page.route(nextPage, () => {})
  const isLeaving = page.waitForRequest(nextPage)
  await send.click()
  await dialog(page).locator('[type=password]').fill(harbor.password)
  await page.keyboard.press('Enter')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await isLeaving
  await page.goBack()
  await page.goForward()
  await expect(amount).toHaveValue('')
  await expect(send).toHaveAttribute('aria-busy', 'false')
})

test('only certified users get the form', async ({ page, world }) => {
  await world.control('services.setRealName', { account: 'harbor-7', flag: 1 })
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'getbtsAccount', do: 'cut' })
  await page.goto('/#/drv_withdraw/13')
  await expect(page.getByRole('button', { name: 'Load again' })).toBeVisible()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByText('Verify your identity')).toBeVisible()
  await expect(form(page).send).toHaveCount(0)
  await page.getByRole('link', { name: 'Send to another user' }).click()
  await expect(page.getByText('0.06210038 BTC')).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()
  await page.getByRole('link', { name: 'Verify' }).click()
  // The form leads on to the status of an application that is under review.
  await expect(page).toHaveURL(/account\/certification$/)
})

test('a user without a contact for codes learns that together with the other condition', async ({ page, world }) => {
  const account = 'tide-runner-5'
  await logIn(page, { account, password: 'busy-market-70' })
  await page.goto('/#/drv_withdraw/13')
  const notice = page.getByText('No mobile number or email address is bound')
  await expect(notice).toBeVisible()
  await expect(page.getByRole('link', { name: 'Verify' })).toBeVisible()

  await world.control('services.setRealName', { account, flag: 3 })
  await page.getByRole('link', { name: 'Add one now' }).click()
  await expect(form(page).address).toHaveCount(0)
  await expect(notice).toHaveCount(0)
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(form(page).address).toBeVisible()
  await expect(notice).toBeVisible()

  await page.goto('/#/account/recDraw')
  await page.getByRole('button', { name: 'Withdraw BTS', exact: true }).click()
  await expect(page.getByLabel('Recipient account')).toBeVisible()
  await expect(notice).toHaveCount(0)

  await page.goto('/#/drv_withdraw/13')
  await bindEmail(page, world)
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(form(page).address).toBeVisible()
  await expect(notice).toHaveCount(0)
})

test('a first contact that a new password needs leads back to it', async ({ page, world }) => {
  await logIn(page, { account: 'tide-runner-5', password: 'busy-market-70' })
  await page.goto('/#/settings/wallet-manage')
  await page.getByRole('button', { name: 'change password' }).click()
  for (const field of ['New password', 'confirm password']) await page.getByLabel(field).fill('louder-lantern-20')
  await page.getByRole('button', { name: 'confirm' }).click()
  await bindEmail(page, world)
  const back = page.getByRole('link', { name: 'Back' })
  await back.click()
  await expect(page.getByLabel('New password')).toBeVisible()
  await back.click()
  await expect(page).toHaveURL(/wallet-manage$/)
})
