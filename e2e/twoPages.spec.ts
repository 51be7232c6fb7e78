import type { Page } from '@playwright/test'
import { addressOf } from '../sandbox/desk/addresses.ts'
import { expect, type TestWorld, test } from './fixtures'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

const confirm = (page: Page) => page.getByRole('button', { name: 'confirm' }).last()

async function askToWithdraw(page: Page): Promise<void> {
  await page.goto('/#/account/flash-withdraw')
  await page.getByLabel('Withdrawal address').fill(addressOf('ZDV', 'a friend'))
  await page.getByLabel('Amount').fill('60')
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click()
}

/** Asks for a payment in two pages, and confirms it in the first. Returns the second, whose dialog stays open. */
async function payBeside(page: Page, ask: (page: Page) => Promise<void>): Promise<Page> {
  const other = await page.context().newPage()
  for (const each of [page, other]) {
    await logIn(each)
    await ask(each)
  }
  await confirm(page).click()
  return other
}

const payments = [
  {
    what: 'a payment on the chain',
    lastCheck: 'debitcard/info',
    async ask(page: Page) {
      await page.goto('/#/account/creditCard')
      await page.getByRole('button', { name: 'Deposit' }).click()
      await page.getByLabel('Amount').fill('150')
      await page.getByRole('button', { name: 'Deposit now' }).click()
    },
    sent: (world: TestWorld) => world.control('chain.calls', { method: 'broadcast_transaction_with_callback' }),
    balance: '3992.16 ZTK',
  },
  {
    what: 'a withdrawal by the services',
    lastCheck: 'thunderTransform/withdrawLimit',
    ask: askToWithdraw,
    sent: (world: TestWorld) => world.control('desk.payouts'),
    balance: '1580.5 ZDV',
  },
] as const

for (const { what, lastCheck, ask, sent, balance } of payments) {
  test(`${what} that two pages confirm at the same moment happens once`, async ({ page, context, world }) => {
    const pages = [page, await context.newPage()]
    for (const each of pages) {
      await logIn(each)
      await ask(each)
      await expect(confirm(each)).toBeVisible()
    }
    await world.control('endpoint.disturb', { path: lastCheck, do: 'hang' })
    for (const each of pages) {
      const checked = each.waitForRequest(request => request.url().includes(lastCheck))
      await confirm(each).click()
      await checked
    }
    await world.control('endpoint.calm')
    const toldIn = (each: Page) => each.getByText('Another page of the app').count()
    await expect.poll(async () => (await Promise.all(pages.map(toldIn))).sort()).toEqual([0, 1])
    await expect.poll(async () => (await sent(world)).length).toBe(1)
  })

  test(`${what} shows in the balance of the other open pages`, async ({ page }) => {
    const other = await payBeside(page, ask)
    await expect(other.getByText(balance)).toBeVisible()
  })
}

for (const moment of ['during', 'after']) {
  test(`a payment of another page is asked about if it is cancelled here ${moment} the last check`, async ({
    page,
    world,
  }) => {
    const [{ ask, lastCheck, balance }] = payments
    const other = await payBeside(page, ask)
    await expect(other.getByText(balance)).toBeVisible()
    if (moment === 'during') await world.control('endpoint.disturb', { path: lastCheck, do: 'hang' })
    await confirm(other).click()
    if (moment === 'after') await expect(other.getByRole('alertdialog')).toBeVisible()
    await other.getByRole('button', { name: 'cancel' }).last().click()
    await expect(other.locator('dialog')).toHaveCount(0)
    await expect(other.getByText('Another page of the app')).toBeVisible()
    await expect(other.getByText('Stopped before it was sent')).toHaveCount(0)
  })
}

test('a dialog asks about no payment of another page from before it opened', async ({ page, context, world }) => {
  const other = await context.newPage()
  // The second login ends the session of the first: a page that reads in that moment would ask for the password.
  for (const each of [page, other]) await logIn(each)
  await page.goto('/#/home/novice')
  await expect(page.getByText('12480.5 ZTK')).toBeVisible()
  await askToWithdraw(other)
  await confirm(other).click()
  await expect.poll(() => world.control('desk.payouts')).toHaveLength(1)
  await page.getByRole('button', { name: 'Withdraw' }).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Amount').fill('50')
  await dialog.getByRole('button', { name: 'Withdraw' }).click()
  await expect(page.getByText('12430.5 ZTK')).toBeVisible()
})

test('a page that the phone has frozen while it paid does not keep others from paying', async ({
  page,
  context,
  world,
}) => {
  await logIn(page)
  await askToWithdraw(page)
  const frozen = await context.newPage()
  await frozen.goto('/sandbox/')
  await frozen.evaluate(() => void navigator.locks.request('payment', () => new Promise(() => {})))
  await confirm(page).click()
  await expect(page).toHaveURL(/flashExchange/)
  expect(await world.control('desk.payouts')).toHaveLength(1)
})

test('a page leaves the session to another device once another open page has learned of its login', async ({
  page,
  context,
  world,
}) => {
  await logIn(page)
  const locked = await context.newPage()
  await world.control('services.endSession', { account: 'harbor-7' })
  await locked.goto('/#/home/novice')
  await expect(locked.getByLabel('Password of harbor-7')).toBeVisible()
  await page.goto('/#/home/novice')
  await expect(page.getByLabel('Password of harbor-7')).toBeVisible()
})
