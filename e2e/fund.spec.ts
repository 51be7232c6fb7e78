import type { Locator, Page } from '@playwright/test'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { logIn } from './logIn'
import { openScreen } from './openScreen'
import { requestsTo } from './requestsTo'
import { stopClock } from './time'

test.use({ locale: 'en-US' })

const dialog = (page: Page) => page.getByRole('dialog')
const amount = (page: Page) => dialog(page).getByLabel('Amount')

async function openFund(page: Page): Promise<void> {
  await logIn(page)
  await page.goto('/#/home/novice')
  await expect(page.getByText('12480.5 ZTK')).toBeVisible()
}

test('a deposit pays what was typed into the fund, and the page shows the new balance', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await expect(dialog(page)).toContainText('(Balance 58204.16832 ZTK)')
  const send = dialog(page).getByRole('button', { name: 'Deposit now' })
  for (const [typed, error] of [
    ['', 'Enter the amount'],
    ['0', 'Enter the amount'],
    ['1,5', 'Enter the amount'],
  ] as const) {
    await amount(page).fill(typed)
    await send.click()
    await expect(dialog(page).getByRole('alert')).toContainText(error)
    await expect(amount(page)).toHaveValue(typed)
  }
  await amount(page).fill('1000.29')
  await expect(dialog(page).getByRole('alert')).toHaveCount(0)
  await expectAccessible(page)
  await send.dblclick()

  await expect(dialog(page).locator('.hero')).toHaveText(/1,000.29\sZORB.ZTK/)
  await expect(dialog(page).locator('.row', { hasText: 'to:' })).toContainText('Fund account zorb-main')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.locator('.head .hero')).toHaveText('13480.79 ZTK')
  expect(await world.control('desk.unassigned')).toEqual([])
})

test('a deposit pays the chosen locked asset; the next opening starts with the free one', async ({ page }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await dialog(page).getByLabel('From').selectOption('ZTK-LockedⅡ')
  await expect(dialog(page)).toContainText('(Balance 1200 ZTK-LockedⅡ)')
  await expect(dialog(page)).toContainText('(Balance 1000.25 ZTK-LockedⅡ)')
  await dialog(page).getByRole('button', { name: 'All' }).click()
  await expect(amount(page)).toHaveValue('1,200')
  await dialog(page).getByRole('button', { name: 'Deposit now' }).click()
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('2200.25 ZTK-LockedⅡ')).toBeVisible()

  await page.getByRole('button', { name: 'Deposit' }).click()
  await expect(dialog(page).getByLabel('From')).toHaveValue('1.3.4346')
  await expect(amount(page)).toHaveValue('1,200')
})

test('a locked asset that has gone elsewhere stays chosen: no other is paid in its place', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await dialog(page).getByLabel('From').selectOption('ZTK-LockedⅡ')
  await amount(page).fill('100')
  const payment = { from: '1.2.1124470', to: '1.2.1124512', amount: { amount: 120_000_000, asset_id: '1.3.4348' } }
  await world.control('chain.act', { as: 'harbor-7', operation: 'transfer', fields: payment })
  await expect(dialog(page)).toContainText('(Balance 0 ZTK-LockedⅡ)')
  await expect(dialog(page).getByLabel('From')).toHaveValue('1.3.4348')
  await dialog(page).getByRole('button', { name: 'Deposit now' }).click()
  await expect(dialog(page).locator('.hero')).toHaveText(/100\sZORB.ZTK2/)
})

test('an error before the confirm dialog shows in the form, which keeps its values', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  await amount(page).fill('25')
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'refuse', text: 'Closed', times: 1 })
  const send = dialog(page).getByRole('button', { name: 'Deposit now' })
  await send.click()
  await expect(dialog(page).getByRole('alert')).toContainText('Closed')
  await expect(amount(page)).toHaveValue('25')
  await send.click()
  await expect(dialog(page).locator('.hero')).toHaveText(/25\sZORB.ZTK/)
})

test('a payment ends with its dialog, also while it is prepared', async ({ page, world }) => {
  await page.clock.install()
  await openFund(page)
  const deposit = page.getByRole('button', { name: 'Deposit', exact: true })
  const send = dialog(page).getByRole('button', { name: 'Deposit now' })
  await deposit.click()
  await amount(page).fill('25')
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'hang' })
  // The app's timeout for the fees, ten seconds, must not run out on a slow machine.
  await stopClock(page)
  await send.click()
  const requests = async () => {
    await page.clock.runFor(100)
    return world.control('chain.calls', { method: 'get_required_fees' })
  }
  await expect.poll(requests).not.toEqual([])
  await dialog(page).getByRole('button', { name: 'Cancel' }).click()
  // The page takes no taps right after a dialog has closed.
  await page.clock.runFor(1000)
  await deposit.click()
  await expect(send).toHaveAttribute('aria-busy', 'true')
  await world.control('chain.calm')
  await expect(send).toHaveAttribute('aria-busy', 'false')
  await expect(dialog(page)).toHaveCount(1)
  await expect(amount(page)).toHaveValue('25')
})

test('the page shows that a confirmed deposit is on its way', async ({ page, world }) => {
  await openFund(page)
  const deposit = page.getByRole('button', { name: 'Deposit', exact: true })
  await deposit.click()
  await amount(page).fill('12.5')
  await amount(page).press('Enter')
  await expect(dialog(page).getByRole('button', { name: 'confirm' })).toBeEnabled()
  await world.control('chain.holdBlocks')
  await dialog(page).getByRole('button', { name: 'confirm' }).click()
  await expect(deposit).toHaveAttribute('aria-busy', 'true')
  await world.control('chain.holdBlocks', { held: false })
  await expect(deposit).toHaveAttribute('aria-busy', 'false')
})

test('a withdrawal arrives on the chain, one request for each decision', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('button', { name: 'Withdraw' }).click()
  const send = dialog(page).getByRole('button', { name: /Withdraw|Submitting/ })
  await amount(page).fill('99999')
  await send.click()
  await expect(page.getByText('The balance is too small.')).toBeVisible()
  await expect(send).toHaveText('Withdraw')
  await expect(amount(page)).toHaveValue('99,999')

  await amount(page).fill('80.29')
  await world.control('endpoint.disturb', { path: 'withdrawApply', do: 'cut' })
  await send.click()
  await expect(page.getByText('80.29 ZTK → harbor-7')).toBeVisible()
  await world.control('endpoint.disturb', { path: 'withdrawApply', do: 'hang' })
  await send.dblclick()
  await expect(send).toHaveText('Submitting')
  await dialog(page).getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('button', { name: 'Withdraw' }).click()
  await expect(send).toHaveText('Submitting')
  await world.control('endpoint.calm')
  await expect(page.getByText('Your withdrawal is on its way')).toBeVisible()
  await expect(dialog(page)).toContainText('(Balance 12400.21 ZTK)')
  await dialog(page).getByRole('button', { name: 'Cancel' }).click()

  await page.getByRole('button', { name: 'Deposit' }).click()
  await expect(dialog(page)).toContainText('(Balance 58284.45832 ZTK)')
})

test('the ledger loads ten rows at a time; loading, failed and loaded look different', async ({ page, world }) => {
  await openFund(page)
  await world.control('endpoint.disturb', { path: 'transList', do: 'hang' })
  await page.getByRole('link', { name: 'Ledger' }).click()
  const rows = page.locator('main li')
  await expect(page.getByRole('status', { name: 'Loading' })).toBeVisible()
  await world.control('endpoint.calm')
  await expect(rows).toHaveCount(10)
  const more = page.getByRole('button', { name: 'Show more' })
  await more.dblclick()
  await expect(rows).toHaveCount(20)

  await world.control('endpoint.disturb', { path: 'transList', do: 'refuse', times: 1 })
  await more.click()
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(rows).toHaveCount(21)
  await expect(more).toHaveCount(0)
  expect(new Set(await rows.allTextContents()).size).toBe(21)
  await expectAccessible(page)
})

test('a product is bought once, for a multiple of 100, and the balance is read again', async ({ page, world }) => {
  await page.clock.install()
  await openFund(page)
  await page.getByRole('link', { name: 'Buy funds' }).click()
  await page.locator('main li', { hasText: '3.2%' }).getByRole('link', { name: 'Buy' }).click()
  const [paid, submit] = [page.getByRole('textbox', { name: 'Amount' }), page.getByRole('button', { name: 'Submit' })]
  await page.getByRole('link', { name: 'Fund notes' }).click()
  await expect(page.getByRole('heading', { name: 'Fund notes' })).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()
  await expect(paid).toHaveAttribute('placeholder', 'Balance 12,480.5')
  await expectBriefly(page, /Please tick the box/, () => submit.click())
  await page.getByRole('checkbox').check()
  for (const wrong of ['', '0', '150']) {
    await paid.fill(wrong)
    await submit.click()
    await expect(page.getByText('Not a valid amount')).toBeVisible()
  }
  await expectAccessible(page)

  await paid.fill('200')
  await world.control('endpoint.disturb', { path: 'fund/buy', do: 'cut' })
  await submit.click()
  await expect(page.getByText('Buy funds: 200 ZTK')).toBeVisible()
  await paid.fill('1000')
  await world.control('endpoint.disturb', { path: 'fund/buy', do: 'hang' })
  await submit.dblclick()
  await stopClock(page)
  await world.control('endpoint.calm')
  await expect(async () => {
    await page.clock.runFor(100)
    await expect(page.getByText('Balance 11480.5')).toBeVisible({ timeout: 100 })
  }).toPass()
  // A third tap does not buy again while the message is new.
  await expect(submit).toHaveAttribute('aria-busy', 'true')
  await page.clock.resume()
  await expect(page.getByText('Your purchase is complete.')).toBeVisible()
  await paid.fill('')
  await expect(paid).toHaveAttribute('placeholder', 'Balance 11,480.5')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect(page).toHaveURL(/buyMining/)
})

test('nothing is bought for a lower return than the form has shown', async ({ page, world }) => {
  await openFund(page)
  await page.goto('/#/home/novice/buyMining')
  const buy = page.locator('main li', { hasText: '3.2%' }).getByRole('link', { name: 'Buy' })
  await expect(buy).toBeVisible()
  // The form reads the terms again when it opens.
  const read = page.waitForResponse(/fund\/list/)
  await buy.click()
  await (await read).finished()
  await page.getByRole('checkbox').check()
  await page.getByRole('textbox', { name: 'Amount' }).fill('1000')
  const products = [1, 2, 3].map(id => ({ id, minShare: 1000, settleType: '02', earnValue: 0.01 }))
  await world.control('endpoint.disturb', { path: 'fund/list', do: 'answer', body: { code: '1', data: products } })
  const submit = page.getByRole('button', { name: 'Submit' })
  await submit.click()
  await expect(page.getByText('The return is now 1%/month.')).toBeVisible()
  await expect(page.getByRole('definition').filter({ hasText: /^1%/ })).toBeVisible()
  await expect(submit).toHaveAttribute('aria-busy', 'false')
  await expect(page.getByText('invested')).toHaveCount(0)
  await submit.click()
  await expect(page.getByText('Your purchase is complete.')).toBeVisible()
})

for (const [offers, list, products, purchase] of [
  ['home/novice/buyMining', 'fund/list', [], /fund\/buy$/],
  // Still listed, but closed.
  ['account/buyDividend', 'zdvProduct/list', [{ id: 1, prdStatic: '01' }], /zdvOrder\/order\/buy$/],
] as const) {
  test(`a product that ${list} no longer offers is not bought`, async ({ page, world }) => {
    await logIn(page)
    await page.goto(`/#/${offers}`)
    await page.getByRole('link', { name: 'Buy', exact: true }).first().click()
    await page.getByRole('checkbox').check()
    await page.getByRole('textbox', { name: 'Amount' }).fill('1000')
    await world.control('endpoint.disturb', { path: list, do: 'answer', body: { code: '1', data: products } })
    const purchases = requestsTo(page, purchase)
    await page.getByRole('button', { name: 'Submit' }).click()
    await expect(page.getByText('This product is no longer on sale.')).toBeVisible()
    expect(purchases).toEqual([])
  })
}

test('nothing is bought before the account has been read, and what was typed stays', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/home/novice/buyMining')
  await world.control('endpoint.disturb', { path: 'fund/account', do: 'cut' })
  await page.locator('main li', { hasText: '3.2%' }).getByRole('link', { name: 'Buy' }).click()
  const [paid, submit] = [page.getByRole('textbox', { name: 'Amount' }), page.getByRole('button', { name: 'Submit' })]
  await expect(page.getByRole('alert')).toContainText('could not be reached')
  await paid.fill('200')
  await expect(submit).toBeDisabled()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(submit).toBeEnabled()
  await expect(paid).toHaveValue('200')
})

test('a purchase pays with the first asset that has a balance, until the user picks one', async ({ page, world }) => {
  await logIn(page)
  const before = [{ id: 1, btsAccount: 'harbor-7', balance: 0, lockAccountBalance: 5000 }]
  await world.control('endpoint.disturb', { path: 'fund/account', do: 'answer', body: { code: '1', data: before } })
  await page.goto('/#/home/novice')
  await expect(page.getByText('5000 ZTK-Locked')).toBeVisible()
  await world.control('endpoint.disturb', { path: 'fund/account', do: 'hang' })
  await page.getByRole('link', { name: 'Buy funds' }).click()
  await page.locator('main li', { hasText: '3.2%' }).getByRole('link', { name: 'Buy' }).click()
  const asset = page.getByRole('combobox')
  await expect(asset).toHaveValue('ZORB.ZTK1')
  await world.control('endpoint.calm')
  await expect(asset).toHaveValue('ZORB.ZTK')
  // Unlike `selectOption`, a key lets the page render between the two events of the choice. Arrows open the list on a Mac.
  await asset.press('Z')
  await expect(asset).toHaveValue('ZORB.ZTK1')
  await page.getByRole('checkbox').check()
  await expect(asset).toHaveValue('ZORB.ZTK1')
  await page.getByRole('textbox', { name: 'Amount' }).fill('10000')
  await page.getByRole('button', { name: 'Submit' }).click()
  await expect(page.getByText('Balance 3200')).toBeVisible()
})

test('the asset that a purchase has spent stays chosen: the next tap pays with no other', async ({ page, world }) => {
  await openFund(page)
  await page.getByRole('link', { name: 'Buy funds' }).click()
  await page.locator('main li', { hasText: '3.2%' }).getByRole('link', { name: 'Buy' }).click()
  const paid = page.getByRole('textbox', { name: 'Amount' })
  await expect(paid).toHaveAttribute('placeholder', 'Balance 12,480.5')
  await page.getByRole('checkbox').check()
  await paid.fill('1000')
  const rest = { id: 1, btsAccount: 'harbor-7', balance: 0, lockAccountBalance: 5000, lock2AccountBalance: 0 }
  await world.control('endpoint.disturb', { path: 'fund/account', do: 'answer', body: { code: '1', data: [rest] } })
  await page.getByRole('button', { name: 'Submit' }).click()
  await expect(paid).toHaveAttribute('placeholder', 'Balance 0')
  await expect(page.getByRole('combobox')).toHaveValue('ZORB.ZTK')
})

test('a visitor reads the products; buying leads to the login', async ({ page }) => {
  await page.goto('/#/home/novice/buyMining')
  await page.getByRole('link', { name: 'Buy' }).first().click()
  await expect(page).toHaveURL(/accountLogin/)
})

test('an order is bought, pledged, taken back and redeemed', async ({ page, world }) => {
  await openFund(page)
  await page.goto('/#/home/novice/buyMining')
  await page.locator('main li', { hasText: '0.08%' }).getByRole('link', { name: 'Buy' }).click()
  await page.getByRole('checkbox').check()
  await page.getByRole('textbox', { name: 'Amount' }).fill('300')
  await page.getByRole('button', { name: 'Submit' }).click()
  await expect(page.getByText('Your purchase is complete.')).toBeVisible()

  const order = page.getByRole('listitem').filter({ hasText: /^With earnings300/ })
  const question = page.getByRole('alertdialog')
  const terms = /Type A.*Daily return0.08%/
  await page.goto('/#/account/pledge')
  await expect(order).toContainText(terms)
  await order.getByRole('button', { name: 'Pledge' }).click()
  await question.getByRole('button', { name: 'Yes' }).dblclick()
  await expect(order.getByRole('button', { name: 'In review' })).toBeDisabled()
  await world.control('clock.advance', { ms: 60_000 })
  await page.getByRole('tab', { name: 'Take back' }).click()
  await expect(order).toContainText(terms)
  await order.getByRole('button', { name: 'Take back' }).click()
  await question.getByRole('button', { name: 'Yes' }).click()
  await expect(order.getByRole('button', { name: 'In review' })).toBeDisabled()
  await world.control('clock.advance', { ms: 60_000 })
  await page.getByRole('tab', { name: 'Take back' }).click()
  await expect(order.getByRole('button', { name: 'Taken back' })).toBeDisabled()

  await page.goto('/#/home/novice/miningOrder')
  await expect(page.getByRole('button', { name: 'Paid at term' })).toBeDisabled()
  await expectAccessible(page)
  await order.getByRole('button', { name: 'Redeem' }).click()
  await expect(question).toContainText(/300 ZTK, type A, bought \w+\s\d+/)
  await question.getByRole('button', { name: 'Cancel' }).click()
  await order.getByRole('button', { name: 'Redeem' }).click()
  await expectBriefly(page, /Redeemed/, () => question.getByRole('button', { name: 'Confirm' }).dblclick())
  await expect(order).toHaveCount(0)
  await page.getByRole('tab', { name: 'Past orders' }).click()
  await expect(order).toContainText(terms)
  await expect(order).toContainText('Redeemed (300 ZTK)')
})

test('a refused redemption says why, and the button is free again', async ({ page, world }) => {
  await openFund(page)
  await page.goto('/#/home/novice/miningOrder')
  await world.control('endpoint.disturb', { path: 'fund/sell', do: 'answer', body: { code: '2', msg: 'Not today' } })
  const redeem = page.getByRole('button', { name: 'Redeem', exact: true })
  await redeem.click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByText('Not today')).toHaveCount(1)
  await expect(redeem).toBeEnabled()
  // Counted once: an `expect` that retries would pass as soon as the notice has vanished.
  expect(await page.getByText('Redeemed').count()).toBe(0)
})

test('a notice covers neither the title of a page nor a dialog that fills the screen', async ({ page, world }) => {
  await page.setViewportSize({ width: 320, height: 400 })
  await openFund(page)
  await page.goto('/#/home/novice/miningOrder')
  await world.control('endpoint.disturb', { path: 'fund/sell', do: 'cut' })
  await page.getByRole('button', { name: 'Redeem', exact: true }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
  const notice = page.getByText('It is not known whether')
  // Polls, because notices and dialogs move while they arrive.
  const expectAbove = (upper: Locator, lower: Locator) =>
    expect
      .poll(async () => {
        const [above, below] = [await upper.boundingBox(), await lower.boundingBox()]
        return above && below && above.y + above.height <= below.y
      })
      .toBe(true)
  await expectAbove(page.getByRole('heading', { name: 'My orders' }), notice)

  await page.getByRole('link').first().click()
  await page.getByRole('button', { name: 'Deposit' }).click()
  await expectAbove(notice, dialog(page).getByRole('heading'))
})

test('each kind of earnings has its list', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/account/myIncome')
  const rows = page.locator('main li')
  await page.getByRole('button', { name: 'Show more' }).click()
  await expect(rows).toHaveCount(20)
  await page.getByRole('tab', { name: 'Commission' }).click()
  await expect(rows.first()).toContainText('ZTK-30')
  await page.getByRole('tab', { name: 'Mining' }).click()
  await expect(rows).toHaveCount(10)
})

test('the fund pages and their dialog fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const [screen, ready] of [
      ['home/novice', 'nav'],
      ['home/novice/buyMining', 'li'],
      ['home/novice/miningOrder', 'li'],
      ['account/pledge', 'li'],
      ['account/myIncome', 'li'],
    ] as const) {
      await openScreen(page, screen)
      await expect(page.locator(`main ${ready}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :not([role=tablist])'))).toEqual([])
    }
    await page.goto('/#/home/novice')
    await page.locator('main').getByRole('button').first().click()
    await expect(dialog(page).locator('[type=submit]')).toBeInViewport({ ratio: 1 })
    expect(await cutOff(dialog(page).locator('button, strong, span'))).toEqual([])
  })
})
