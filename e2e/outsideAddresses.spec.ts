import type { Page, Route } from '@playwright/test'
import { addressOf } from '../sandbox/desk/addresses.ts'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { logIn } from './logIn'

test.use({ locale: 'en-US' })

test('the game wallet shows the address that fills it', async ({ page, world }) => {
  await page.clock.install()
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'rmc/rechargeAddress', do: 'refuse', times: 1 })
  await page.goto('/#/account/wallet-Game-deposit')
  await page.getByRole('button', { name: 'Load again' }).click()
  const address = await page.getByLabel('Deposit address').inputValue()
  await expectAccessible(page)
  await world.control('services.payIn', { address, amount: 40 })
  await page.goto('/#/account/wallet-Game-withdraw')
  await expect(page.getByText('1900.5 RMC')).toBeVisible()
  // The page reads the balance again when the phone wakes up.
  await world.control('services.payIn', { address, amount: 40 })
  await page.clock.fastForward(30_000)
  await expect(page.getByText('1940.5 RMC')).toBeVisible()
  // The services may have replaced the address since the last visit.
  await world.control('endpoint.disturb', { path: 'rmc/rechargeAddress', do: 'hang' })
  await page.goto('/#/account/wallet-Game-deposit')
  await expect(page.getByRole('heading', { name: 'Deposit address' })).toBeVisible()
  await expect(page.getByLabel('Deposit address')).toHaveCount(0)
})

test('a withdrawal to an outside address is asked about and sent once', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account/wallet-Game-withdraw')
  await expect(page.getByText('0.2%')).toBeVisible()
  const [amount, address] = [page.getByLabel('Amount'), page.getByLabel('Withdrawal address')]
  const withdraw = page.getByRole('button', { name: 'Withdraw' })
  for (const [sum, target, error] of [
    ['9', '', 'The smallest withdrawal is 10'],
    ['1860.6', '', 'Not enough balance'],
    ['1,200', '', 'Enter the address'],
    ['1,200', '0x91d4 e0B67c52', 'There is a space in the address'],
  ] as const) {
    await amount.fill(sum)
    await address.fill(target)
    await withdraw.click()
    await expect(page.getByRole('alert')).toContainText(error)
  }
  await address.fill('0x91d4e0B67c52Fa3018Ad6E4b20C7f95d1bE83a72')
  await withdraw.click()
  const question = page.getByRole('alertdialog')
  const terms = /1,200 RMC .*0x91d4e0B67c52Fa3018Ad6E4b20C7f95d1bE83a72 .*0.2%/
  await expect(question.getByRole('button', { name: 'Confirm' })).toHaveAccessibleDescription(terms)
  await question.getByRole('button', { name: 'Cancel' }).click()
  await withdraw.click()
  await question.getByRole('button', { name: 'Confirm' }).dblclick()
  await expect(page).toHaveURL(/walletGame/)
  expect(await world.control('desk.payouts')).toMatchObject([{ coin: 'RMC', amount: '1200' }])
})

test('the question waits for the fee, and names the same one until it is answered', async ({ page, world }) => {
  await logIn(page)
  const withdraw = page.getByRole('button', { name: 'Withdraw' })
  const question = page.getByRole('alertdialog')
  const ask = async () => {
    await world.control('endpoint.disturb', { path: 'rmc/limit', do: 'hang' })
    await page.goto('/#/account/wallet-Game-withdraw')
    await page.getByLabel('Withdrawal address').fill('0x91d4e0B67c52Fa3018Ad6E4b20C7f95d1bE83a72')
    await page.getByLabel('Amount').fill('100')
    await withdraw.click()
  }
  await ask()
  await expect(withdraw).toHaveAttribute('aria-busy', 'true')
  await expect(question).toHaveCount(0)
  await world.control('endpoint.calm')
  await expect(question).toContainText('0.2%')
  await question.getByRole('button', { name: 'Cancel' }).click()

  // The next visit shows the known fee while it reads it again.
  await page.goto('/#/account/walletGame')
  await expect(page.getByLabel('Withdrawal address')).toHaveCount(0)
  await ask()
  await expect(question).toContainText('0.2%')
  // An amount, because it has no type.
  const terms = { withdrawMinAmount: 10, gateFee: 15 }
  const answered = page.waitForResponse(/rmc\/limit/)
  await world.control('endpoint.disturb', { path: 'rmc/limit', do: 'answer', body: { code: '1', data: terms } })
  await (await answered).finished()
  await expect(question).toContainText('0.2%')
  await question.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByText('The fee is now 15 RMC.')).toBeVisible()
  expect(await world.control('desk.payouts')).toEqual([])

  await world.control('endpoint.disturb', { path: 'rmc/limit', do: 'refuse' })
  await page.reload()
  const loadAgain = page.getByRole('button', { name: 'Load again' })
  await expect(loadAgain).toBeVisible()
  await expect(withdraw).toHaveCount(0)
  await world.control('endpoint.calm')
  await loadAgain.click()
  await expect(withdraw).toBeVisible()
})

test('a late success leaves the user on the page that they have opened since', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/account/wallet-Game-withdraw')
  await page.getByLabel('Amount').fill('20')
  const address = page.getByLabel('Withdrawal address')
  // With a blank at the end, as it may be copied.
  await address.fill('0x91d4e0B67c52Fa3018Ad6E4b20C7f95d1bE83a72 ')
  await page.getByRole('button', { name: 'Withdraw' }).click()
  await expect(page.getByRole('alert')).toContainText('There is a space in the address')
  await address.fill('0x91d4e0B67c52Fa3018Ad6E4b20C7f95d1bE83a72')
  await page.getByRole('button', { name: 'Withdraw' }).click()
  await world.control('endpoint.disturb', { path: 'rmc/withdraw', do: 'hang' })
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
  await page.goto('/#/transfer')
  await page.getByLabel('to:').fill('marble-21')
  await world.control('endpoint.calm')
  await expect(page.getByText('Withdrawal of 20 RMC sent')).toBeVisible()
  await expect(page).toHaveURL(/transfer$/)
  await expect(page.getByLabel('to:')).toHaveValue('marble-21')
})

/** Withdraws 60 ZDV. `answer` runs once the services have carried out the request. */
async function withdrawZdv(page: Page, answer: (route: Route) => Promise<void>): Promise<void> {
  await logIn(page)
  await page.goto('/#/account/flash-withdraw')
  await page.getByLabel('Withdrawal address').fill(addressOf('ZDV', 'a friend'))
  await page.getByLabel('Amount').fill('60')
  await page.route(/thunderTransform\/withdraw$/, async route => {
    await route.fetch()
    await answer(route)
  })
  await page.getByRole('button', { name: 'Withdraw' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
}

test('a withdrawal that the browser repeats on its own counts as unanswered', async ({ page, world }) => {
  await withdrawZdv(page, async route => route.fulfill({ response: await route.fetch() }))
  await expect(page.getByText('60 ZDV → ')).toBeVisible()
  await expect(page.getByText('1580.5')).toBeVisible()
  expect(await world.control('desk.payouts')).toHaveLength(1)
})

test('a lost answer covers no balance, which tells after the outage whether something was paid out', async ({
  page,
  context,
}) => {
  const failed = page.waitForEvent('requestfailed', request => request.url().includes('balanceList'))
  await withdrawZdv(page, async route => {
    await context.setOffline(true)
    await route.abort()
  })
  await expect(page.getByText('It is not known whether')).toBeVisible()
  await failed
  await context.setOffline(false)
  await page.getByText('1580.5').click({ trial: true, timeout: 5000 })
})

for (const [wallet, path, coin, limits, terms, fee] of [
  ['flash', 'flash-withdraw', 'ZDV', 'withdrawLimit', { withdrawLimit: 50, withdrawFree: 0.5 }, '50%'],
  [
    'game',
    'wallet-Game-withdraw',
    'RMC',
    'rmc/limit',
    { withdrawMinAmount: 10, gateFee: 15, gateFeeType: 2 },
    '15 RMC',
  ],
] as const) {
  test(`nothing leaves the ${wallet} wallet at a fee that the form has not shown`, async ({ page, world }) => {
    await logIn(page)
    await page.goto(`/#/account/${path}`)
    await page.getByLabel('Withdrawal address').fill(addressOf(coin, 'a friend'))
    await page.getByLabel('Amount').fill('100')
    const withdraw = page.getByRole('button', { name: 'Withdraw' })
    const confirm = page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' })
    await withdraw.click()
    await expect(confirm).toBeVisible()
    await world.control('endpoint.disturb', { path: limits, do: 'answer', body: { code: '1', data: terms } })
    await confirm.click()
    await expect(page.getByText(`The fee is now ${fee}.`)).toBeVisible()
    await expect(page.getByRole('definition')).toHaveText(fee)
    expect(await world.control('desk.payouts')).toEqual([])
    await withdraw.click()
    await confirm.click()
    await expect.poll(() => world.control('desk.payouts')).toHaveLength(1)
    await expect(page.getByText('The fee is now')).toHaveCount(0)
  })
}
