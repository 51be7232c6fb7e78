import type { Page } from '@playwright/test'
import { keyOfSeed } from '../sandbox/chain/signatures.ts'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage, speak } from './language'
import { harbor, logIn, logOut, marble, pebble, sendLogin } from './logIn'
import { openScreen } from './openScreen'
import { requestsTo } from './requestsTo'
import { stopClock } from './time'

test.beforeEach(({ page }) => speak(page, 'en'))

/** Returns the current account as the phone's shell reads it. */
const user = (page: Page) => page.evaluate(() => localStorage.getItem('account_name'))
const storage = (page: Page) => page.evaluate(() => JSON.stringify(localStorage))

test('a visitor logs in and lands where they came from, at the first tap after a password manager', async ({
  page,
}) => {
  await page.goto('/#/settings/change-password')
  await expect(page).toHaveURL(/accountLogin/)
  // Some managers fill in without an event.
  await page.locator('form').evaluate((form: HTMLFormElement, { account, password }) => {
    for (const input of form.querySelectorAll('input')) input.value = input.name === 'account' ? account : password
  }, harbor)
  await page.getByRole('button', { name: 'Log in' }).click()
  await expect(page).toHaveURL(/settings\/change-password/)
  expect(await user(page)).toBe('harbor-7')
  expect(await storage(page)).not.toContain(harbor.password)
  await page.goBack()
  await expect(page).not.toHaveURL(/accountLogin/)
})

test('an account that was made with a wallet logs in by its password, too, however long its name is', async ({
  page,
  world,
}) => {
  const family = { account: 'lin-wei-and-family-'.padEnd(63, '2019'), password: 'kelp orbit fabric' }
  const key = keyOfSeed(`${family.account}active${family.password}`)
  await world.control('chain.createAccount', { name: family.account, keys: [key] })
  await logIn(page, family)
  expect(await user(page)).toBe(family.account)
})

test('the login says what is wrong, and its way out leads to a page that is open to all', async ({ page, world }) => {
  await page.goto('/#/settings/change-password')
  const error = page.getByRole('alert')
  await page.getByRole('button', { name: 'Log in' }).click()
  await expect(page.getByLabel('account name')).toBeFocused()
  await page.getByLabel('account name').fill('Harbor-7!')
  await expect(page.getByLabel('account name')).toHaveValue('harbor-7')
  await page.getByLabel('Password').fill('too short')
  await expect(error).toHaveText('Use at least 12 characters for the password')
  await sendLogin(page, { ...harbor, password: 'wrong-lantern-19' })
  await expect(error).toHaveText('you entered the wrong password')
  await expectAccessible(page)
  await expect(page.getByText('private key works')).toBeVisible()
  await sendLogin(page, { ...harbor, account: 'nobody-here-1' })
  await expect(error).toHaveText('you entered the wrong password')
  await expect(page.getByText('There is no account nobody-here-1')).toBeVisible()
  await expect(page.getByText('private key works')).toHaveCount(0)
  await page.getByLabel('Password').fill('another-password')
  await expect(error).toHaveCount(0)
  expect(await user(page)).toBeNull()

  await world.control('endpoint.disturb', { path: '/loginCheck', do: 'refuse', text: 'Closed for today' })
  await sendLogin(page, harbor)
  await expect(page.getByText('Closed for today')).toBeVisible()
  // The account works on the chain without the services.
  expect(await user(page)).toBe('harbor-7')
  await page.getByRole('link', { name: 'Close' }).click()
  await expect(page).toHaveURL(/#\/account$/)
})

test('a login with a code: closing the dialog logs out, the code logs in', async ({ page, world }) => {
  await page.goto('/#/accountLogin')
  await sendLogin(page, marble)
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: 'Close' }).click()
  await expect(dialog).toHaveCount(0)
  expect(await user(page)).toBeNull()
  expect(await storage(page)).not.toContain('marble-21')

  await sendLogin(page, marble)
  await dialog.getByRole('button', { name: 'Get' }).click()
  await expect.poll(async () => (await world.control('services.inbox')).length).toBe(1)
  const [message] = await world.control('services.inbox')
  await dialog.getByRole('textbox').fill(message?.code ?? '')
  await dialog.locator('[type=submit]').click()
  await expect(page).toHaveURL(/#\/$/)
  expect(await user(page)).toBe('marble-21')
})

test('leaving the page while the services check the login ends it, and no code is requested', async ({
  page,
  world,
}) => {
  await world.control('endpoint.disturb', { path: '/loginCheck', do: 'hang' })
  await page.goto('/#/accountLogin')
  const checked = page.waitForRequest(/loginCheck/)
  await sendLogin(page, marble)
  await checked
  await page.getByRole('link', { name: 'Close' }).click()
  await expect(page).toHaveURL(/#\/$/)
  const answered = page.waitForResponse(/loginCheck/)
  await world.control('endpoint.calm')
  await answered
  // A dialog would cover the tabs.
  await page.getByRole('navigation').getByText('Account').click()
  await expect(page.getByRole('link', { name: 'Log in' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await user(page)).toBeNull()
})

test('an early login waits for the search for a node, and ends with the page or the search', async ({
  page,
  world,
}) => {
  const checks = requestsTo(page, /loginCheck/)
  await world.control('endpoint.disturb', { path: '/ws/*', do: 'hang' })
  // The search gives a node 5 s: on a busy machine the steps of this test could take longer.
  await page.clock.install()
  await stopClock(page)
  await page.goto('/#/accountLogin')
  await page.clock.runFor(1000)
  await sendLogin(page, harbor)
  await page.getByRole('link', { name: 'Close' }).click()
  // The address changes before the screen does.
  await expect(page.getByRole('navigation')).toBeVisible()
  await page.goto('/#/accountLogin')
  await sendLogin(page, pebble)
  await page.clock.runFor(3500)
  await expect(page.getByRole('button', { name: 'Log in' })).toHaveAttribute('aria-busy', 'true')
  await world.control('endpoint.calm')
  await expect.poll(async () => (await world.control('chain.calls', { method: 'login' })).length).toBeGreaterThan(0)
  await page.clock.resume()
  await expect(page).toHaveURL(/#\/$/)
  expect(await user(page)).toBe('pebble-3')
  expect(checks).toHaveLength(1)

  await world.control('endpoint.disturb', { path: '/ws/*', do: 'refuse' })
  await page.goto('/?again#/accountLogin')
  // An error from before the English texts have come stays Chinese.
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible()
  await sendLogin(page, harbor)
  await page.clock.fastForward(4000)
  await expect(page.getByRole('alert')).toHaveText(/^The chain node cannot be reached/)
})

test.describe('registration', () => {
  const newcomer = { account: 'lin-wei2019', password: 'kelp orbit fabric' }

  async function fillIn(page: Page, code: string | undefined): Promise<void> {
    await page.getByLabel('account name').fill(newcomer.account)
    await page.getByLabel('Password', { exact: true }).fill(newcomer.password)
    for (const promise of await page.getByRole('checkbox').all()) await promise.check()
    await page.getByLabel('Code in the picture').fill(code ?? '')
  }
  const send = (page: Page) => page.getByRole('button', { name: 'Create account' }).click()

  test('an invitation brings its code along, also on a detour through the login', async ({ page }) => {
    await page.goto('/#/register?ef=FRIEND7')
    await expect(page.getByLabel('Invitation code')).toHaveValue('FRIEND7')
    await page.getByRole('link', { name: 'Log in' }).click()
    await page.getByRole('link', { name: 'Register' }).click()
    await expect(page.getByLabel('Invitation code')).toHaveValue('FRIEND7')
  })

  test('a name that was typed before there was a node is checked once there is one', async ({ page, world }) => {
    await world.control('endpoint.disturb', { path: '/ws/*', do: 'hang' })
    await page.goto('/#/register')
    await page.getByLabel('account name').fill('marble-21')
    await page.getByLabel('account name').blur()
    await world.control('endpoint.calm')
    await expect(page.getByRole('alert')).toHaveText('the account name has been used by another person')
  })

  test('a new user registers, logs in and lands where they came from; only public keys leave the phone', async ({
    page,
    world,
  }) => {
    await page.goto('/#/balance')
    await page.getByRole('link', { name: 'Register' }).click()
    await page.getByLabel('Invitation code').fill('FRIEND7')
    await expect(page.getByRole('button', { name: 'Show another picture' }).locator('img')).toBeVisible()
    await expectAccessible(page)
    await expect(page.getByLabel('account name')).toHaveAccessibleDescription(/^Letters and a digit or dash/)
    await expect(page.getByLabel('Password', { exact: true })).toHaveAccessibleDescription(/at least 12 characters/)
    await page.getByLabel('account name').fill('安娜')
    await expect(page.getByText('should have only letters, digits, or dashes')).toBeVisible()
    await page.getByLabel('account name').fill('annalind')
    await expect(page.getByText('Add a digit or a dash, such as annalind-1')).toBeVisible()
    await fillIn(page, await world.control('services.pictureText'))
    await send(page)
    await expect(page.getByRole('alert')).toHaveText('the password entered twice is not the same')
    await expect(page.getByRole('img', { name: 'Password strength 4 of 5' })).toBeVisible()
    await page.getByLabel('confirm password').fill(newcomer.password)

    const request = page.waitForRequest(/create-acount/)
    let answer = () => {}
    const held = new Promise<void>(resolve => {
      answer = resolve
    })
    await page.route(/create-acount/, async route => {
      await held
      await route.continue()
    })
    await send(page)
    const sent = (await request).postDataJSON()
    // The account is lost if the form shows another password than the one that is registered.
    for (const field of await page.getByRole('textbox').all()) {
      await field.focus()
      await page.keyboard.type('9')
    }
    await expect(page.getByLabel('Password', { exact: true })).toHaveValue(newcomer.password)
    await expect(page.getByLabel('account name')).toHaveValue(newcomer.account)
    await expectBriefly(page, /lin-wei2019 is registered\./, async () => answer())
    const key = expect.stringMatching(/^BTS[1-9A-Za-z]{50}$/)
    expect(sent).toEqual({
      accountDto: {
        name: newcomer.account,
        owner_key: key,
        active_key: key,
        memo_key: sent.accountDto.active_key,
        refcode: null,
        referrer: null,
      },
      btsAccount: newcomer.account,
      shareCode: 'FRIEND7',
      validCode: expect.any(String),
      regType: 'webapp',
    })
    expect(await user(page)).toBeNull()
    await expect(page).toHaveURL(/accountLogin/)
    await expect(page.getByLabel('account name')).toHaveValue(newcomer.account)
    await expect(page.getByLabel('Password')).toBeFocused()
    await page.keyboard.type(newcomer.password)
    await page.keyboard.press('Enter')
    await expect(page).toHaveURL(/balance/)
    await expect(page.getByText('There are no coins in this account yet')).toBeVisible()
    expect(await user(page)).toBe(newcomer.account)
    for (const place of ['account/myProperty', 'financial', 'transfer', 'deal/ZORB.ZTK_ZORB.USDT/buy']) {
      await openScreen(page, place)
      await page.getByRole('main').getByText('Deposit', { exact: true }).click()
      await expect(page.getByRole('button', { name: 'Deposit USDT' })).toBeVisible()
    }
    for (const place of ['account/myProperty', 'financial']) {
      await openScreen(page, place)
      await expect(page.locator('header div.amount')).toHaveText(/^0\sUSDT$/)
    }
  })

  test('the user is warned of a service that keeps a key to the new account, and not led to the login', async ({
    page,
    world,
  }) => {
    await page.clock.install()
    await world.control('endpoint.disturb', { path: '/create-acount', do: 'answer', body: { code: '1', data: 'Done' } })
    await page.goto('/#/register')
    await fillIn(page, 'abcd')
    await page.getByLabel('confirm password').fill(newcomer.password)
    await expectBriefly(page, /Done/, () => send(page))
    const keyOf = (role: string) => keyOfSeed(newcomer.account + role + newcomer.password)
    const keys = [keyOf('active'), keyOf('owner'), keyOfSeed('thief')] as const
    await world.control('chain.createAccount', { name: newcomer.account, keys })
    const warning = page.getByRole('alertdialog', { name: newcomer.account })
    await expect(warning).toContainText('This account can be opened by somebody else. Do not use it.')
    await page.clock.fastForward(10_000)
    await warning.getByRole('button').click()
    await expect(page.getByRole('button', { name: 'Create account' })).toBeEnabled()
    await expect(page).toHaveURL(/register/)
  })

  test('a refused registration changes nothing, and the form stays', async ({ page, world }) => {
    await logIn(page)
    await page.goto('/#/register')
    await fillIn(page, 'wrong')
    await page.getByLabel('Password', { exact: true }).fill(newcomer.account)
    await expect(page.getByText('password cannot be the same as the account name')).toBeVisible()
    await page.getByLabel('Password', { exact: true }).fill(newcomer.password)
    await page.getByLabel('confirm password').fill(newcomer.password)
    const promise = page.getByRole('checkbox').last()
    await promise.uncheck()
    await send(page)
    await expect(promise).toBeFocused()
    await promise.check()
    await send(page)
    await expect(page.getByText('The digits of the picture are wrong.')).toBeVisible()
    expect(await user(page)).toBe('harbor-7')
    await page.getByLabel('account name').fill('marble-21')
    await expect(page.getByRole('alert').first()).toHaveText('the account name has been used by another person')
    await page.getByLabel('account name').fill(newcomer.account)

    await page.getByRole('button', { name: 'Show another picture' }).click()
    await expect(page.getByLabel('Password', { exact: true })).toHaveValue(newcomer.password)
    await page.getByLabel('Code in the picture').fill((await world.control('services.pictureText')) ?? '')
    await expectBriefly(page, /lin-wei2019 is registered\./, () => send(page))
    expect(await user(page)).toBe('harbor-7')
  })
})

test('the password is changed on a slow line; then only the new one logs in', async ({ page, world }) => {
  const changed = { ...harbor, password: 'louder-lantern-20' }
  await logIn(page)
  await page.goto('/#/settings/change-password')
  await page.getByLabel('New password').fill('harbor-7')
  await expect(page.getByText('password cannot be the same as the account name')).toBeVisible()
  await expect(page.getByRole('alert')).toHaveCount(0)
  await page.getByLabel('New password').blur()
  await expect(page.getByRole('alert')).toHaveText('password cannot be the same as the account name')
  await page.getByLabel('New password').fill(changed.password)
  await page.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('you entered the wrong password')).toBeVisible()
  await page.getByLabel('confirm password').fill(changed.password)
  await page.getByRole('button', { name: 'confirm' }).click()

  await page.getByRole('button', { name: 'Get' }).click()
  await expect.poll(async () => (await world.control('services.inbox')).length).toBe(1)
  const [message] = await world.control('services.inbox')
  await page.getByRole('textbox').fill(message?.code ?? '')
  await world.control('chain.disturb', { method: 'get_required_fees', do: 'delay', ms: 4000 })
  await page.locator('main [type=submit]').click()
  await expect(page.getByRole('dialog')).toContainText('New password for harbor-7')
  await expect(page.getByRole('dialog')).toContainText('Keep the old one until the new one has opened your account')
  await page.getByRole('dialog').getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('nobody can recover it')).toBeVisible()
  for (const notice of ['lock wallet', 'lock wallet 2']) {
    await expect(page.getByRole('alertdialog').getByText(notice, { exact: true })).toBeVisible()
    // The second tap is not an answer to the next notice.
    await page.getByRole('alertdialog').getByRole('button', { name: 'confirm' }).dblclick()
  }

  await page.goto('/#/accountLogin')
  await sendLogin(page, harbor)
  await expect(page.getByRole('alert')).toHaveText('you entered the wrong password')
  await sendLogin(page, changed)
  await expect(page).toHaveURL(/#\/$/)
})

test('login and registration fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const screens = [
    ['accountLogin', '[autocomplete=current-password]'],
    ['register', '[autocomplete=new-password]'],
  ] as const
  await inEveryLanguage(page, async () => {
    for (const [address, mark] of screens) {
      await page.goto(`/#/${address}`)
      await expect(page.locator(mark).first()).toBeVisible()
      expect(
        await cutOff(page.locator('main, main :is(header, h1, form, p, button, label:not(.for-screen-readers))')),
      ).toEqual([])
    }
  })
})

test('a login in another page gives the open ones the data of that user, in the new session', async ({
  page,
  context,
}) => {
  await logIn(page)
  const other = await context.newPage()
  for (const [address, person, its, theirs] of [
    ['account/creditCard', pebble, 'Deposit', 'Activate card'],
    ['account/flashExchange', harbor, 'Quantity0', '2840.5'],
    ['drv_withdraw/13', pebble, 'Available', 'Verify your identity'],
  ] as const) {
    await openScreen(page, address)
    const main = page.getByRole('main')
    await expect(main).toContainText(its)
    await logIn(other, person)
    await expect(main).toContainText(theirs)
    await expect(main).not.toContainText(its)
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }

  // A log-out there leads to the login here, and the next login back.
  await logOut(other)
  await expect(page).toHaveURL(/accountLogin/)
  await logIn(other)
  await expect(page).toHaveURL(/drv_withdraw/)
})
