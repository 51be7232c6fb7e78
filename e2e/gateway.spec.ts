import type { Page } from '@playwright/test'
import { textsOfCodes } from './codes'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

const coin = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ has: page.getByRole('button', { name: `Deposit ${name}`, exact: true }) })

async function openWallet(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/account/recDraw')
  await expect(coin(page, 'USDT')).toContainText('12,480.3521')
}

test('the wallet tab lists every coin of the gateway, and the balances follow the chain', async ({ page, world }) => {
  await openWallet(page)
  await expect(page.getByRole('listitem')).toHaveText([
    /^USDT/,
    /^ZTK/,
    /^BTC/,
    /^BTS/,
    /^ETH/,
    /^ZDV/,
    /^BCH.*0\.00000000/,
    /^ETC/,
    /^LTC/,
    /^HARBORGOLD/,
  ])
  await expectAccessible(page)
  for (const [button, message] of [
    ['Withdraw LTC', /Not enough balance/],
    ['Withdraw ZDV', /Withdrawals are closed/],
    ['Deposit BCH', /Deposits are closed/],
  ] as const) {
    await expectBriefly(page, message, () => page.getByRole('button', { name: button }).click())
  }

  // The list of the last visit shows while the services are silent.
  await world.control('endpoint.disturb', { path: 'wallet/asset', do: 'hang' })
  await page.reload()
  await expect(coin(page, 'USDT')).toContainText('12,480.3521')
})

test.describe('in Bogotá', () => {
  // Without summer time, at whose end an hour comes twice.
  test.use({ timezoneId: 'America/Bogota' })

  test('a deposit shows the time of the phone', async ({ page, world }) => {
    await openWallet(page)
    await coin(page, 'HARBORGOLD').getByRole('button', { name: 'Deposit' }).click()
    const field = page.getByLabel('Deposit address')
    await expect(field).toHaveValue(/^H/)
    await world.control('services.payIn', { address: await field.inputValue(), amount: 2.5 })
    await page.goto('/#/account/recDraw')
    await page.getByRole('tab', { name: 'Deposits' }).click()
    const created = await page.getByRole('row').nth(1).getByRole('cell').last().innerText()
    expect(Math.abs((await page.evaluate(text => Date.parse(text), created)) - Date.now())).toBeLessThan(300_000)
  })
})

test('coins sent to the address that the page shows arrive in the account', async ({ page, world, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openWallet(page)
  await coin(page, 'HARBORGOLD').getByRole('button', { name: 'Deposit' }).click()
  await expect(page.getByRole('heading', { name: 'HARBORGOLD' })).toBeVisible()
  const field = page.getByLabel('Deposit address')
  await expect(field).toHaveValue(/^H\w{33}$/)
  const address = await field.inputValue()
  expect(await textsOfCodes(await page.screenshot())).toEqual([address])
  await expect(page.getByText('What is paid to this address goes to the account harbor-7.')).toBeVisible()
  await expectBriefly(page, /Copied/, () => page.getByRole('button', { name: 'Copy' }).click())
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(address)
  await expectAccessible(page)

  await page.getByRole('link', { name: 'Back' }).click()
  await page.getByRole('tab', { name: 'Deposits' }).click()
  await expect(page.getByText('Nothing here yet')).toBeVisible()
  await page.getByRole('tab', { name: 'Coins' }).click()
  await world.control('services.payIn', { address, amount: 2.5 })
  await expect(coin(page, 'HARBORGOLD')).toContainText('2.5')
  await page.getByRole('tab', { name: 'Deposits' }).click()
  await expect(page.getByRole('row').nth(1)).toContainText(/2.5\sHARBORGOLD/)
})

test('the chain’s own coin comes to the name of the account, whatever the amount', async ({ page }) => {
  await openWallet(page)
  await coin(page, 'BTS').getByRole('button', { name: 'Deposit' }).click()
  await expect(page.getByLabel('Deposit address')).toHaveValue('harbor-7')
  await expect(page.getByText('Other accounts of this blockchain can pay to this name.')).toBeVisible()
  await expect(page.getByText('smallest deposit')).toHaveCount(0)
})

test('without an address the page shows none, and a link cannot name another coin', async ({ page, world }) => {
  await logIn(page)
  const refusal = { code: '0', msg: 'Closed', data: 'an address of another user' }
  await world.control('endpoint.disturb', { path: 'getRechargeAddress', do: 'answer', body: refusal })
  await page.goto('/#/rechargrCoin/zorb.usdt&13&0')
  await expect(page.getByRole('heading', { name: 'BTC' })).toBeVisible()
  await expect(page.getByRole('main')).toContainText('0.001 BTC')
  await expect(page.getByRole('button', { name: 'Load again' })).toBeVisible()
  expect(await textsOfCodes(await page.screenshot())).toEqual(['not address'])
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByLabel('Deposit address')).toHaveValue(/^1\w{33}$/)

  for (const address of ['/rechargrCoin/zorb.usdt', '/rechargrCoin/zorb.bch&17&1', '/btsDeposit/bts&99&1']) {
    await page.goto(`/#${address}`)
    await expect(page).toHaveURL(/recDraw$/)
  }
})

test('a deposit page shows no terms that the services do not confirm, and reads them again', async ({
  page,
  world,
}) => {
  await page.clock.install()
  await logIn(page)
  await page.goto('/#/account/recDraw')
  await expect(coin(page, 'HARBORGOLD')).toBeVisible()
  await world.control('endpoint.disturb', { path: 'wallet/asset', do: 'cut' })
  await page.goto('/#/rechargrCoin/zorb.usdt&13&0')
  const [terms, again] = [page.getByText('0.001 BTC'), page.getByRole('button', { name: 'Load again' })]
  await expect(again).toBeVisible()
  await expect(terms).toHaveCount(0)
  await world.control('endpoint.calm')
  await again.click()
  await expect(terms).toBeVisible()

  await world.control('endpoint.disturb', { path: 'wallet/asset', do: 'cut' })
  await page.clock.runFor(300_000)
  await expect(again).toBeVisible()
  await expect(terms).toHaveCount(0)
})

test('deposit pages opened while the services are away wait for them, and then show address and terms', async ({
  page,
  world,
}) => {
  await page.clock.install()
  // So that the phone has no stored list of coins either.
  await world.control('endpoint.disturb', { path: 'wallet/asset', do: 'cut' })
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'getAddress*', do: 'cut' })
  for (const [path, shown] of [
    ['rechargrCoin/zorb.usdt&13&0', '0.001 BTC'],
    ['kvq_transfer/0', 'QR code of'],
  ] as const) {
    await page.goto(`/#/${path}`)
    const again = page.getByRole('button', { name: 'Load again' })
    await expect(again).toBeVisible()
    const repeated = page.waitForEvent('requestfailed')
    await page.clock.runFor(30_000)
    await repeated
    await expect(again).toBeVisible()
    await world.control('endpoint.calm')
    await expect(async () => {
      await page.clock.runFor(30_000)
      await expect(page.getByText(shown)).toBeVisible({ timeout: 1000 })
    }).toPass()
    await world.control('endpoint.disturb', { path: 'getAddress*', do: 'cut' })
  }
})

test('the pages of the wallet fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await page.evaluate(() => localStorage.setItem('KvqTabs', '1'))
  // Each page with an element that no other one has.
  const pages = [
    ['/account/recDraw', '.row-actions'],
    ['/rechargrCoin/harborgold&18&0', 'img[alt^=H]'],
    ['/drv_withdraw/18', 'form textarea'],
    ['/kvq_transfer/0', 'input[type=radio]'],
    ['/financial', 'nav a'],
  ] as const
  await inEveryLanguage(page, async () => {
    for (const [address, part] of pages) {
      await page.goto(`/#${address}`)
      await expect(page.locator(`main ${part}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main :not(.for-screen-readers, textarea)'))).toEqual([])
    }
  })
})
