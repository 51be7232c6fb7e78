import type { Page } from '@playwright/test'
import { addressOf } from '../sandbox/desk/addresses.ts'
import { textsOfCodes } from './codes'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

async function open(page: Page, tab: 'Deposit' | 'Withdraw'): Promise<void> {
  await logIn(page)
  await page.goto('/#/kvq_transfer/0')
  await page.getByRole('tab', { name: tab }).click()
}

test('the address, rate and notice of a deposit belong to the chosen coin', async ({ page, world }) => {
  await world.control('endpoint.disturb', { path: 'getAddress/harbor-7/QC/KVQ', do: 'hang' })
  await open(page, 'Deposit')
  await page.getByRole('radio', { name: 'USDT' }).check()
  const address = page.getByRole('button', { name: /^T\w{33}$/ })
  await expect(address).toBeVisible()
  await world.control('endpoint.calm')
  await expect(page.getByText('Send your USDT')).toBeVisible()
  await expect(page.getByText('1 USDT = 6.9 KVQ')).toBeVisible()
  await page.getByLabel('Amount').fill('0.07')
  await expect(page.getByText('USDT = 0.483 KVQ')).toBeVisible()
  await page.getByLabel('Amount').fill('1,5')
  await expect(page.getByText('USDT = 0 KVQ')).toBeVisible()
  await expectAccessible(page)
  await page.getByText('QR code of').scrollIntoViewIfNeeded()
  const shown = await address.innerText()
  expect(await textsOfCodes(await page.screenshot())).toEqual([shown])

  await world.control('partner.payIn', { address: shown, amount: 10 })
  await page.getByRole('tab', { name: 'Withdraw' }).click()
  await expect(page.getByText(/^1,569\sKVQ/)).toBeVisible()
})

test('a contrast theme shows which coin is chosen, and no figures before the address', async ({ page, world }) => {
  await page.emulateMedia({ forcedColors: 'active' })
  await world.control('endpoint.disturb', { path: 'getAddress/harbor-7/QC/KVQ', do: 'hang' })
  await open(page, 'Deposit')
  await expect(page.locator('.skeleton')).toHaveCSS('color', 'rgba(0, 0, 0, 0)')

  // The middle of the radio button: the shades of its edge vary.
  const clip = await page.getByRole('radio', { name: 'QC' }).evaluate(radio => {
    const { x, y, width, height } = radio.getBoundingClientRect()
    return { x: x + width / 2, y: y + height / 2, width: 2, height: 2 }
  })
  const chosen = await page.screenshot({ clip })
  await page.getByRole('radio', { name: 'USDT' }).check()
  await expect.poll(() => page.screenshot({ clip })).not.toEqual(chosen)
})

test('a deposit shows the rate of now, and none without an answer', async ({ page, world }) => {
  await page.clock.install()
  await open(page, 'Deposit')
  await expect(page.getByText('1 QC = 1 KVQ')).toBeVisible()
  await world.control('endpoint.disturb', { path: 'exchange/list', do: 'cut' })
  await page.clock.runFor(60_000)
  await expect(page.getByText('1 QC = -- KVQ')).toBeVisible()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByText('1 QC = 1 KVQ')).toBeVisible()
})

test('KVQ goes to the account of the coin that the memo names, however quickly the coin changes', async ({
  page,
  world,
}) => {
  await open(page, 'Withdraw')
  const amount = page.getByLabel('Amount')
  const address = page.getByLabel('Withdrawal address')
  const send = page.getByRole('button', { name: 'Withdraw now' })
  const dialog = page.getByRole('dialog')
  const toQc = addressOf('QC', 'a friend')
  const toUsdt = addressOf('USDT', 'a friend')

  await expect(amount).toHaveAttribute('placeholder', 'At least 10 QC')
  await amount.fill('5')
  await amount.blur()
  await expect(amount).toHaveValue('')
  await amount.fill('12.5')
  await address.fill(toQc)
  await world.control('endpoint.disturb', { path: 'QC/address-validator', do: 'delay', ms: 500 })
  await address.blur()
  // Less than 5 USDT.
  await page.getByRole('radio', { name: 'USDT' }).check()
  await expect(amount).toHaveValue('')
  await amount.fill('50.5')
  await send.click()
  await expect(page.getByText('Enter a valid address').first()).toBeVisible()
  await expect(dialog).toHaveCount(0)

  await address.fill(toUsdt)
  await expect(page.getByRole('main')).toContainText(/Gateway fee1\sUSDT/)
  await expectAccessible(page)
  await send.click()
  await expect(dialog).toContainText('kvq-bridge-usdt')
  await expect(dialog).toContainText(`USDT:${toUsdt}`)
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText(/^1,449.5\sKVQ/)).toBeVisible()
  await expect(page.locator('main')).toContainText(`50.5 KVQ sent; the gateway pays it to ${toUsdt} in USDT`)
  await expect(amount).toHaveValue('')
  await expect(page.getByRole('radio', { name: 'USDT' })).toBeChecked()
  expect(await world.control('desk.payouts')).toMatchObject([{ coin: 'USDT', address: toUsdt, amount: '50.5' }])
  expect(await world.control('desk.unassigned')).toEqual([])

  // Of two lists the last choice decides, and the others are dropped.
  await page.goto('/#/walletRecord')
  await expect(page.getByRole('heading', { name: 'Deposits' })).toBeVisible()
  const choose = async (title: string) => {
    await page.getByRole('button', { name: 'Records' }).click()
    await page.getByRole('menuitem', { name: title, exact: true }).click()
  }
  await world.control('endpoint.disturb', { path: 'support/latelyWithdraw', do: 'hang' })
  await choose('Withdrawals')
  await choose('KVQ withdrawals')
  await expect(page.getByRole('heading', { name: 'KVQ withdrawals' })).toBeVisible()
  await expect(page.getByRole('row').nth(1)).toContainText('50.5')
  const late = page.waitForResponse(/support\/latelyWithdraw/)
  await world.control('endpoint.calm')
  await (await late).finished()
  await expect(page.getByRole('heading', { name: 'KVQ withdrawals' })).toBeVisible()
})

test('a withdrawal keeps to the limit that the partner has now', async ({ page, world }) => {
  const raise = (lowerLimit: number) =>
    world.control('endpoint.disturb', {
      path: 'exchange/list',
      do: 'answer',
      body: { data: { withdraw: [{ coinType: 'QC', tradeRate: 1, lowerLimit }] } },
    })
  await world.control('endpoint.disturb', { path: 'exchange/list', do: 'cut' })
  await open(page, 'Withdraw')
  await expect(page.getByText('The server could not be reached')).toBeVisible()
  await raise(10)
  await page.getByRole('button', { name: 'Load again' }).click()
  const amount = page.getByLabel('Amount')
  const send = page.getByRole('button', { name: 'Withdraw now' })
  await amount.fill('20')
  await page.getByLabel('Withdrawal address').fill(addressOf('QC', 'a friend'))
  await raise(30)
  await send.click()
  await expect(page.getByRole('alert')).toHaveText('At least 30 KVQ')
  await expect(amount).toHaveValue('20')

  await amount.fill('40')
  await send.click()
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'confirm' })
  await expect(confirm).toBeEnabled()
  await raise(50)
  await confirm.click()
  await expect(page.getByRole('alertdialog')).toContainText('At least 50 KVQ')
  expect(await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).toEqual([])
})
