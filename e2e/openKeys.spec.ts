import type { Page } from '@playwright/test'
import { chainId } from '../sandbox/chain/seed.ts'
import { hash, keyOfSeed, wifOfSeed } from '../sandbox/chain/signatures.ts'
import { storedWallet, writeStoredWallet } from '../sandbox/wallet/storedWallet.ts'
import { expect, test } from './fixtures'
import { harbor, logIn, marble } from './logIn'
import { repeatsImports } from './repeatsImports'
import { storedRecords } from './storedRecords'
import { pass } from './time'

test.use({ locale: 'en-US' })

const walletPassword = 'the wallet password'
const seedOf = (role: 'active' | 'owner') => `harbor-7${role}${harbor.password}`
const wifs = (['owner', 'active'] as const).map(role => wifOfSeed(seedOf(role)))

const hexOf = (role: 'active' | 'owner') => hash('sha256', seedOf(role)).toString('hex')

const askForKeys = (page: Page) => page.getByRole('button', { name: 'harbor-7' }).click()
/** The dialog with the keys. It shows only while they are open. */
const keys = (page: Page) => page.getByRole('dialog', { name: 'key View' })
const unlockDialog = (page: Page) => page.getByRole('dialog').filter({ has: page.locator('[type=password]') })

async function unlock(page: Page, password: string): Promise<void> {
  await unlockDialog(page).locator('[type=password]').fill(password)
  await page.keyboard.press('Enter')
}

/** Expects that the dialog shows both key pairs, each key in its place, and the public key for memos. */
async function expectKeys(page: Page): Promise<void> {
  const shown = () =>
    keys(page)
      .locator('textarea')
      .evaluateAll(fields => fields.map(field => field.textContent))
  const [owner, active] = [keyOfSeed(seedOf('owner')), keyOfSeed(seedOf('active'))]
  await expect.poll(shown).toEqual([owner, wifs[0], active, wifs[1], active])
}

/** Stores a wallet as a phone of that version has left it. `others`: accounts by the seed of their key. */
async function plantWallet(page: Page, version: 1 | 2, others: Record<string, string[]> = {}): Promise<void> {
  const owners = { [seedOf('active')]: ['harbor-7'], [seedOf('owner')]: ['harbor-7'], ...others }
  const stored = storedWallet({ chainId, version, password: walletPassword, brainKey: 'words', keys: owners })
  // A page of the same origin that does not run the app.
  await page.goto('/sandbox/')
  await page.evaluate(writeStoredWallet, stored)
  await page.evaluate(() => localStorage.setItem('_vantrix_wallet__currentAccount', '"harbor-7"'))
}

for (const version of [1, 2] as const)
  test(`a wallet of version ${version} opens with all its keys after each start, and reveals none of them`, async ({
    page,
  }) => {
    const traces: string[] = []
    page.on('console', message => traces.push(message.text()))
    await plantWallet(page, version)
    await page.goto('/#/balance')
    await askForKeys(page)
    await unlock(page, 'another password')
    await expect(page.getByRole('alert')).toHaveText('you entered the wrong password')
    await expect(page.getByText('The account’s private key works here, too.')).toBeVisible()
    await unlock(page, walletPassword)
    await expectKeys(page)

    await page.reload()
    await askForKeys(page)
    await unlock(page, harbor.password)
    await expectKeys(page)

    traces.push(...(await storedRecords(page)), page.url())
    traces.push(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage])))
    expect(traces.filter(trace => trace.includes('pubkey'))).toHaveLength(3)
    const secrets = [walletPassword, harbor.password, ...wifs, hexOf('active'), hexOf('owner')]
    for (const secret of secrets) expect(traces.filter(trace => trace.includes(secret))).toEqual([])
  })

test('a local wallet opens again after the auto-lock, with another node too', async ({ page, world }) => {
  await page.clock.install()
  await plantWallet(page, 2)
  await page.goto('/#/balance')
  await askForKeys(page)
  await unlock(page, walletPassword)
  await expectKeys(page)
  await pass(page, world, 600)
  const subscriptions = async () => (await world.control('chain.calls', { method: 'set_subscribe_callback' })).length
  const before = await subscriptions()
  await world.control('sockets.cut')
  await expect.poll(subscriptions).toBeGreaterThan(before)
  await unlock(page, walletPassword)
  await expect(unlockDialog(page)).toHaveCount(0)
  await askForKeys(page)
  await expectKeys(page)
})

test('a wallet whose code is lost once at the start takes its password all the same', async ({ page }) => {
  test.skip(!(await repeatsImports(page)), 'In this browser the code comes only with the page.')
  await plantWallet(page, 2)
  // A slow phone.
  await page.addInitScript(() => {
    const list = indexedDB.databases.bind(indexedDB)
    indexedDB.databases = () => new Promise(resolve => setTimeout(() => resolve(list()), 500))
  })
  await page.route(/openWallet/, route => route.abort(), { times: 1 })
  const lost = page.waitForEvent('requestfailed')
  await page.goto('/#/balance')
  await lost
  await askForKeys(page)
  await unlock(page, walletPassword)
  await expectKeys(page)
})

test('a payment from another account of the wallet names it, and the password that opens its keys', async ({
  page,
}) => {
  await plantWallet(page, 2, { [`marble-21active${marble.password}`]: ['marble-21'] })
  await page.goto('/#/transfer?from=marble-21&to=brook-8&asset=ZORB.USDT&amount=2')
  await page.getByRole('button', { name: 'send' }).click()
  await expect(unlockDialog(page).getByLabel(/^Password of the wallet/)).toBeVisible()
  await unlock(page, walletPassword)
  await expect(page.getByRole('dialog').locator('.row', { hasText: 'from:' })).toContainText('marble-21')
})

test.describe('open keys', () => {
  test.beforeEach(async ({ page }) => {
    await page.clock.install()
    await logIn(page)
    await page.goto('/#/balance')
    await askForKeys(page)
    await expectKeys(page)
  })

  test('are gone ten minutes after the last request of the user', async ({ page, world }) => {
    await pass(page, world, 540)
    await expectKeys(page)
    await page.keyboard.press('Escape')
    await askForKeys(page)
    await pass(page, world, 540)
    await expectKeys(page)
    await pass(page, world, 60)
    await expect(keys(page)).toHaveCount(0)

    await askForKeys(page)
    await unlock(page, harbor.password)
    await expectKeys(page)
    await pass(page, world, 600)
    await expect(keys(page)).toHaveCount(0)
    await expect(unlockDialog(page)).toBeVisible()
  })

  test('are gone when a phone wakes up whose timers stood still', async ({ page, world }) => {
    await world.control('clock.advance', { ms: 600_000 })
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + 600_000)
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await expect(keys(page)).toHaveCount(0)
    await askForKeys(page)
    await expect(unlockDialog(page)).toBeVisible()
  })
})

test('a wallet that another page deletes locks in this one, and is gone', async ({ page, context }) => {
  await plantWallet(page, 2)
  await page.goto('/#/balance')
  await askForKeys(page)
  await unlock(page, walletPassword)
  await expectKeys(page)

  const other = await context.newPage()
  await other.goto('/#/settings/wallet-manage')
  await other.getByRole('button', { name: 'current wallet' }).click()
  await other.getByRole('menuitem', { name: 'default' }).click()
  await unlock(other, walletPassword)
  const reloaded = other.waitForEvent('load')
  await other.getByRole('alertdialog').getByRole('button', { name: 'confirm' }).click()
  await reloaded
  await expect(other.getByText('There is no wallet on this phone yet.')).toBeVisible()
  await expect(keys(page)).toHaveCount(0)
  expect((await storedRecords(other)).join()).not.toContain('pubkey')
})
