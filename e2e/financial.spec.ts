import { textsOfCodes } from './codes'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

test('the older balance page leads to everything that it names', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/financial')
  await expect(page.getByRole('heading', { name: 'harbor-7' })).toBeVisible()
  await expectAccessible(page)
  for (const [link, address] of [
    ['Receive', /collectionAddress$/],
    ['Deposits, withdrawals', /walletRecord$/],
    ['Transaction records', /tradeRecord$/],
  ] as const) {
    await page.getByRole('link', { name: link }).click()
    await expect(page).toHaveURL(address)
    await expect(page.getByRole('banner').getByRole('heading')).toBeVisible()
    await page.getByRole('link', { name: 'Back' }).click()
  }
  const withdrawal = page.getByRole('button', { name: 'Withdraw USDT' })
  await expectBriefly(page, /cannot be withdrawn yet/, () => withdrawal.click())
  for (const [button, tab] of [
    ['Withdraw KVQ', 'Withdraw'],
    ['Deposit KVQ', 'Deposit'],
  ] as const) {
    await page.getByRole('button', { name: button }).click()
    await expect(page.getByRole('tab', { name: tab })).toHaveAttribute('aria-selected', 'true')
    await page.getByRole('link', { name: 'Back' }).click()
  }
  await page.getByRole('button', { name: 'Transfer KVQ' }).click()
  await expect(page).toHaveURL(/transferAsset\/2\.5\.\d+$/)
})

test('a payment of one balance sends no more than there is of it', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/financial')
  await page.getByRole('button', { name: 'Transfer KVQ' }).click()
  const amount = page.getByLabel('amount:')
  const send = page.getByRole('button', { name: 'send' })
  await send.click()
  await expect(page.getByText('Please enter transfer amount')).toBeVisible()
  await amount.fill('1500.1')
  await amount.blur()
  await expect(amount).toHaveValue('')
  await expect(page.getByText('Not enough balance')).toBeVisible()
  await amount.fill('1,200.5')
  await expectBriefly(page, /Enter the name of an existing account/, () => send.click())
  await page.getByLabel('to:').fill('marble-21')
  await page.getByLabel('memo').fill('one\ntwo')
  await expectAccessible(page)
  await send.click()
  await expect(page.getByRole('dialog')).toContainText('marble-21')
  await page.getByRole('dialog').getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText(/299.5\sKVQ/)).toBeVisible()
  await expect(amount).toHaveValue('1,200.5')
  const [call] = await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })
  expect(call?.params[1]).toMatchObject({ operations: [[0, { amount: { amount: '12005000', asset_id: '1.3.4390' } }]] })

  await page.goto('/#/transferAsset/1.2.3')
  await expect(page).toHaveURL(/financial$/)
})

test('text, code and clipboard of the receiving page hold the account', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await logIn(page)
  await page.goto('/#/collectionAddress')
  const copied = () => page.evaluate(() => navigator.clipboard.readText())
  await page.getByRole('button', { name: 'harbor-7' }).click()
  await expect.poll(copied).toBe('harbor-7')
  await page.evaluate(() => navigator.clipboard.writeText(''))
  await expectBriefly(page, /Address copied/, () => page.getByRole('button', { name: 'Copy the address' }).click())
  expect(await copied()).toBe('harbor-7')
  await expect(page.getByText('Address copied')).toBeHidden()
  expect(await textsOfCodes(await page.screenshot())).toEqual(['harbor-7'])
  await expectAccessible(page)
  // Some browsers darken every page.
  const screen = await context.newCDPSession(page)
  await screen.send('Emulation.setAutoDarkModeOverride', { enabled: true })
  expect(await textsOfCodes(await page.screenshot())).toEqual(['harbor-7'])
})
