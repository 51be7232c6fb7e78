import type { Page } from '@playwright/test'
import { anyOf } from '../sandbox/chain/createAccount.ts'
import { emptyOptions } from '../sandbox/chain/putAccount.ts'
import { chainId } from '../sandbox/chain/seed.ts'
import { keyOfSeed } from '../sandbox/chain/signatures.ts'
import { storedWallet, writeStoredWallet } from '../sandbox/wallet/storedWallet.ts'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { harbor, logIn, marble } from './logIn'

/** Prepares the state after a start: the account is known, its keys are locked. */
async function startAs(page: Page, { account }: typeof harbor, locale = 'en'): Promise<void> {
  await page.addInitScript(
    ([account, locale]) => {
      const prefix = '_vantrix_wallet__'
      if (sessionStorage.getItem('started')) return
      sessionStorage.setItem('started', 'yes')
      localStorage.setItem(`${prefix}currentAccount`, JSON.stringify(account))
      localStorage.setItem(`${prefix}settings_v3`, JSON.stringify({ locale }))
    },
    [account, locale],
  )
  await page.goto('/#/encrypptMemoDemo')
}

/** The button that encrypts a text. It requests an unlock first. */
const encrypt = (page: Page) => page.locator('main button').first()
/** The button that decrypts the text. Disabled until there is an encrypted one. */
const decrypt = (page: Page) => page.locator('main button').nth(1)
const token = (page: Page) => page.evaluate(() => localStorage.getItem('_vantrix_wallet__token') ?? 'null')

test('one password opens wallet and session, and what the user had begun goes on', async ({ page }) => {
  await startAs(page, harbor)
  await encrypt(page).click()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toHaveCount(1)
  await dialog.getByLabel('Password').fill('wrong')
  await page.keyboard.press('Enter')
  await expect(dialog.getByRole('alert')).toHaveText('you entered the wrong password')
  await expectAccessible(page)
  await dialog.getByRole('button', { name: 'Close' }).click()
  await expect(decrypt(page)).toBeDisabled()

  await encrypt(page).click()
  await expect(dialog.getByLabel('Password')).toHaveValue('')
  await dialog.getByLabel('Password').fill(harbor.password)
  await dialog.getByRole('button', { name: 'Confirm' }).click()
  await expect(dialog).toHaveCount(0)
  await expect(decrypt(page)).toBeEnabled()
  expect(await token(page)).toContain('session-')
})

test('an error of the services shows in a notice, and the wallet opens all the same', async ({ page, world }) => {
  await startAs(page, harbor)
  await world.control('endpoint.disturb', { path: '/loginCheck', do: 'refuse', text: 'Closed for today' })
  await encrypt(page).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Password of harbor-7').fill(harbor.password)
  await dialog.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByText('Closed for today')).toBeVisible()
  await expect(decrypt(page)).toBeEnabled()

  await page.reload()
  await world.control('endpoint.disturb', { path: '/loginCheck', do: 'cut' })
  await encrypt(page).click()
  await dialog.getByLabel('Password').fill(harbor.password)
  await dialog.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByText('The services cannot be reached right now')).toBeVisible()
  await expect(decrypt(page)).toBeEnabled()
  expect(await token(page)).toBe('null')
})

test('a page without data says that it needs a login, and shows them after an unlock', async ({ page, world }) => {
  await logIn(page)
  await world.control('services.endSession', { account: harbor.account })
  await page.goto('/#/home/novice')
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: 'Close' }).click()
  await expect(page.getByRole('alert')).toHaveText('This needs a login. Unlock to go on.')
  await page.getByRole('button', { name: 'Unlock' }).click()
  await dialog.getByLabel('Password').fill(harbor.password)
  await page.keyboard.press('Enter')
  await expect(page.getByText('12480.5 ZTK')).toBeVisible()
})

test('balances from before the end of a session are marked as old until the next login', async ({ page, world }) => {
  await logIn(page)
  await page.goto('/#/home/novice')
  await expect(page.getByText('12480.5 ZTK')).toBeVisible()
  await world.control('services.endSession', { account: harbor.account })
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: 'Close' }).click()
  const mark = page.getByText('This may be out of date. This needs a login.')
  await expect(mark).toBeVisible()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Unlock' }).click()
  await dialog.getByLabel('Password').fill(harbor.password)
  await page.keyboard.press('Enter')
  await expect(mark).toHaveCount(0)
  await expect(page.getByText('12480.5 ZTK')).toBeVisible()
})

for (const [what, path, tap, shown, place] of [
  ['a withdrawal from the flash wallet', 'account/flash-withdraw', '', '1640.5', 'main'],
  ['a withdrawal from the dividend wallet', 'account/zdvDividend', 'Withdraw', '1640.5', 'dialog'],
  ['a transfer of a game', 'account/walletGame', 'Transfer', '1860.5', 'dialog'],
  ['a purchase', 'home/novice/buyMining', 'Buy', harbor.account, 'main'],
  ['a ledger', 'account/zdvFinalRecord', '', 'Show more', 'main'],
  ['the gateway’s records', 'account/recDraw', 'Withdrawals', 'Nothing here yet', 'main'],
  ['orders', 'home/novice/miningOrder', '', 'Redeem', 'main'],
] as const)
  test(`${what}: a mark says that it may be out of date while the services do not answer`, async ({ page, world }) => {
    await page.clock.install()
    await logIn(page)
    await page.goto(`/#/${path}`)
    if (tap) await page.getByText(tap, { exact: true }).first().click()
    await expect(page.getByRole(place)).toContainText(shown)
    await world.control('endpoint.disturb', { path: '/api/*', do: 'cut' })
    // The page reads again when the phone wakes up.
    const failed = page.waitForEvent('requestfailed')
    await page.clock.fastForward(30_000)
    await failed
    const mark = page.getByRole(place).getByText('This may be out of date')
    await expect(async () => {
      await page.clock.runFor(6000)
      await expect(mark).toBeVisible({ timeout: 1000 })
    }).toPass()
    await world.control('endpoint.calm')
    await expect(async () => {
      await page.clock.runFor(30_000)
      await expect(mark).toHaveCount(0, { timeout: 1000 })
    }).toPass()
  })

test('when the session has ended, one password brings a new one, and the user need not ask twice', async ({
  page,
  world,
}) => {
  await logIn(page)
  await page.goto('/#/settings/change-password')
  for (const field of ['New password', 'confirm password']) await page.getByLabel(field).fill('louder-lantern-20')
  await page.locator('main [type=submit]').click()
  const ask = page.getByRole('button', { name: 'Get code' })
  await expect(ask).toBeVisible()
  await world.control('services.endSession', { account: harbor.account })
  await ask.click()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toHaveCount(1)
  await dialog.locator('input').fill(harbor.password)
  await page.keyboard.press('Enter')
  await expect(dialog).toHaveCount(0)
  await expect.poll(() => world.control('services.inbox')).toHaveLength(1)
  await expect(ask).toBeDisabled()

  // A declined change is not reported as done: the old password still holds.
  const [message] = await world.control('services.inbox')
  await page.getByRole('textbox').fill(message?.code ?? '')
  await page.locator('main [type=submit]').click()
  await expect(dialog).toContainText('Keep the old one')
  await dialog.getByRole('button', { name: 'cancel' }).click()
  await page.locator('main [type=submit]').click()
  await expect(page.getByRole('textbox')).toBeVisible()
})

test('an open question takes the new password once another device has changed it, and the payment goes on', async ({
  page,
  world,
}) => {
  await startAs(page, harbor)
  await page.goto('/#/transfer?asset=ZORB.USDT&amount=2&to=brook-8&memo=thanks')
  await page.getByRole('button', { name: 'send' }).click()
  const field = page.getByLabel('Password of harbor-7')
  await expect(field).toBeVisible()
  const key = keyOfSeed('harbor-7activelouder-lantern-20')
  const update = { account: '1.2.1124470', active: anyOf(key), new_options: emptyOptions(key) }
  await world.control('chain.act', { as: harbor.account, operation: 'account_update', fields: update })
  // Its effect shows that the page also has the new keys.
  const payment = { from: '1.2.1124512', to: '1.2.1124470', amount: { amount: 100_000_000, asset_id: '1.3.4344' } }
  await world.control('chain.act', { as: marble.account, operation: 'transfer', fields: payment })
  await expect(page.getByText('12,580.3521')).toBeVisible()
  await field.fill('louder-lantern-20')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('dialog')).toContainText('thanks')
})

test('a code by keyboard alone, after a wrong one', async ({ page, world }) => {
  await startAs(page, marble)
  await encrypt(page).focus()
  await page.keyboard.press('Enter')
  await expect(page.getByLabel('Password')).toBeFocused()
  await page.keyboard.type(marble.password)
  await page.keyboard.press('Enter')

  const dialog = page.getByRole('dialog', { name: 'Security check' })
  const field = dialog.getByRole('textbox')
  await expect(field).toBeVisible()
  await expectAccessible(page)
  const step = async (target: string) => {
    for (let steps = 0; steps < 9; steps += 1) {
      await page.keyboard.press('Tab')
      if (await dialog.locator(target).evaluate(element => element === document.activeElement)) return
    }
    throw new Error(`No key leads to ${target}`)
  }
  await step('input[type=radio]:checked')
  await page.keyboard.press('ArrowDown')
  await expect(dialog.getByText('The code goes to mar****mple')).toBeVisible()
  await step('.text-button')
  await page.keyboard.press('Enter')
  await expect(dialog.getByText('until you can get a new code')).toBeVisible()
  await expect.poll(() => world.control('services.inbox', { receiver: 'marble@quarry.example' })).toHaveLength(1)
  const [message] = await world.control('services.inbox')

  await step('[autocomplete=one-time-code]')
  await page.keyboard.type('1')
  await page.keyboard.press('Enter')
  await expect(dialog.getByRole('alert')).toHaveText('The code is wrong.')
  await page.keyboard.press('Backspace')
  await page.keyboard.type(message?.code ?? '')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await token(page)).toContain('session-')
})

test('closing the code dialog logs the user out, and leaves nothing stored', async ({ page }) => {
  await startAs(page, marble)
  await encrypt(page).click()
  await page.getByLabel('Password').fill(marble.password)
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Security check' }).getByRole('button', { name: 'Close' }).click()
  await expect(page).toHaveURL(/accountLogin/)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/marble|session-/)
})

test('a tap on "Unlock" asks again for the code that the owner of a wallet has declined', async ({ page }) => {
  const keys = { [`marble-21active${marble.password}`]: ['marble-21'] }
  const wallet = storedWallet({ chainId, version: 2, password: 'the wallet password', brainKey: 'words', keys })
  await page.goto('/sandbox/')
  await page.evaluate(writeStoredWallet, wallet)
  await startAs(page, marble)
  await page.goto('/#/home/novice')
  await page.getByLabel('Password').fill('the wallet password')
  await page.keyboard.press('Enter')
  const dialog = page.getByRole('dialog', { name: 'Security check' })
  await dialog.getByRole('button', { name: 'Close' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.getByRole('button', { name: 'Unlock' }).click()
  await expect(dialog).toBeVisible()
})

test('both dialogs fit a phone 320 px wide in every language', async ({ page, context }) => {
  await page.close()
  for (const locale of ['zh', 'en', 'hant', 'jp', 'ko', 'id', 'vn']) {
    const phone = await context.newPage()
    await phone.setViewportSize({ width: 320, height: 568 })
    await startAs(phone, marble, locale)
    await encrypt(phone).click()
    const sheet = phone.locator('dialog form').last()
    const cut = () => cutOff(sheet.or(sheet.locator('h2, label, button, p, div')))
    await phone.locator('dialog input').fill('wrong')
    await phone.keyboard.press('Enter')
    await expect(sheet.getByRole('alert')).toBeVisible()
    expect(await cut()).toEqual([])
    await phone.locator('dialog input').fill(marble.password)
    await phone.keyboard.press('Enter')
    await sheet.locator('.text-button').click()
    await expect(sheet.locator('[id$=remark]')).toBeVisible()
    expect(await cut()).toEqual([])
    await phone.close()
  }
})
