import { readFile } from 'node:fs/promises'
import type { Page } from '@playwright/test'
import { chainId } from '../sandbox/chain/seed.ts'
import { keyOfSeed, wifOfSeed } from '../sandbox/chain/signatures.ts'
import { makeBackupFile, readBackupFile } from '../sandbox/wallet/backupFile.ts'
import { storedWallet } from '../sandbox/wallet/storedWallet.ts'
import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expect, type TestWorld, test } from './fixtures'
import { inEveryLanguage } from './language'
import { harbor, logIn, logOut, pebble, sendLogin } from './logIn'
import { openScreen } from './openScreen'
import { ShellFiles } from './shellFiles'
import { storedRecords } from './storedRecords'

test.use({ locale: 'en-US' })

const password = 'the wallet password'
const button = (page: Page, name: string) => page.getByRole('main').getByRole('button', { name, exact: true })
const keyField = (page: Page) => page.getByLabel('account private key')
const user = (page: Page) => page.evaluate(() => localStorage.getItem('account_name'))

async function makeWallet(page: Page, key: string): Promise<void> {
  await page.goto('/#/settings/import-key')
  await page.getByLabel('New password').fill(password)
  await page.getByLabel('confirm password').fill(password)
  await keyField(page).fill(key)
  await button(page, 'confirm').click()
  await expect(page.getByText('Successfully imported 1 keys.')).toBeVisible()
}

test('on a tablet a question is as high as its text', async ({ page, world }) => {
  await page.setViewportSize({ width: 768, height: 1024 })
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await own(page, 'harbor-7')
  await page.goto('/#/settings/wallet-manage')
  await page.getByRole('button', { name: 'current wallet' }).click()
  await page.getByRole('menuitem', { name: 'default' }).click()
  const box = page.getByRole('alertdialog')
  const words = await box.getByText('Are you sure').boundingBox()
  const choice = await box.getByRole('button', { name: 'confirm' }).boundingBox()
  expect(words && choice && choice.y - words.y - words.height).toBeLessThan(40)
})

test('a key without the password of the first wallet leads to its field', async ({ page, world }) => {
  await page.goto('/#/settings/import-key')
  await keyField(page).fill(await world.control('chain.privateKey', { account: 'harbor-7' }))
  await button(page, 'confirm').click()
  await expect(page.getByText('Found 1 valid key.')).toBeVisible()
  await expect(page.getByLabel('New password')).toBeFocused()
})

const question = (page: Page) => page.getByRole('dialog', { name: /Which account is yours\?|Open another account\?/ })

/** Answers whose account it is: the app asks about each that the user has not had with this wallet. */
async function own(page: Page, account: string): Promise<void> {
  await question(page).getByRole('radio', { name: account, exact: true }).check()
  await question(page).getByRole('button', { name: 'Confirm' }).click()
  await expect(question(page)).toHaveCount(0)
  expect(await user(page)).toBe(account)
}

/** Picks a wallet on the page of the wallets. */
async function switchTo(page: Page, wallet: string): Promise<void> {
  await page.getByRole('button', { name: 'current wallet' }).click()
  await page.getByRole('menuitemradio', { name: wallet }).click()
}

const harborSeed = `harbor-7active${harbor.password}`

/** Changes the password of harbor-7 on another phone, and lets the old key open an account of a thief. */
async function loseKey(world: TestWorld): Promise<void> {
  const active = { weight_threshold: 1, account_auths: [], key_auths: [[keyOfSeed('new'), 1]], address_auths: [] }
  await world.control('chain.act', {
    as: 'harbor-7',
    operation: 'account_update',
    fields: { account: '1.2.1124470', active },
  })
  await world.control('chain.makeBlock')
  await world.control('chain.createAccount', { name: 'harbor-17', keys: [keyOfSeed(harborSeed), keyOfSeed('thief')] })
}

const dismiss = (page: Page) => page.getByRole('dialog').locator('header').getByRole('button').click()

async function unlock(page: Page, wallet = 'default'): Promise<void> {
  const field = page.getByRole('dialog').getByLabel(`Password of the wallet ${wallet}`)
  await field.fill(password)
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  // Another dialog may follow at once.
  await expect(field).toHaveCount(0)
}

async function download(page: Page): Promise<{ name: string; content: Buffer }> {
  const started = page.waitForEvent('download')
  await button(page, 'download').click()
  const file = await started
  return { name: file.suggestedFilename(), content: await readFile(await file.path()) }
}

async function pick(page: Page, name: string, buffer: Buffer): Promise<void> {
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Select wallet file').click()
  await (await chooser).setFiles({ name, mimeType: 'application/octet-stream', buffer })
}

async function openFile(page: Page): Promise<void> {
  await page.getByLabel('Wallet Code').fill(password)
  await button(page, 'confirm recovery').click()
}

/** Restores a backup that was made elsewhere. `keys`: the accounts that it names, by the seed of a key. */
async function restore(page: Page, name: string, keys: Readonly<Record<string, readonly string[]>>): Promise<void> {
  await page.goto('/#/settings/import-backup')
  const stored = storedWallet({ chainId, version: 2, password, brainKey: 'words', keys })
  await pick(page, `${name}.bin`, makeBackupFile(stored))
  await openFile(page)
  if (name !== 'default') await button(page, 'confirm').click()
  await expect(page.getByText(`successfully imported wallet ${name}`)).toBeVisible()
}

/** Opens a backup on a phone that has nothing stored yet. */
async function restoreElsewhere(
  page: Page,
  world: TestWorld,
  file: Awaited<ReturnType<typeof download>>,
): Promise<Page> {
  const phone = await page.context().browser()?.newContext({ locale: 'en-US' })
  if (!phone) throw new Error('The browser is closed')
  await world.enter(phone)
  const other = await phone.newPage()
  await other.goto(`${new URL(page.url()).origin}/#/settings/import-backup`)
  await pick(other, file.name, file.content)
  await openFile(other)
  return other
}

test('a wallet saved on one phone opens on another, with its keys and accounts', async ({ page, world }) => {
  const logged: string[] = []
  page.on('console', message => logged.push(message.text()))
  const key = await world.control('chain.privateKey', { account: 'zorb-registrar' })
  await makeWallet(page, `key: ${key}.`)
  await expect(keyField(page)).toHaveValue('')
  await own(page, 'zorb-registrar')
  await expect(page.getByText('Current account: zorb-registrar')).toBeVisible()
  await page.getByRole('link', { name: 'My assets' }).click()
  await expect(page).toHaveURL(/myProperty$/)

  await openScreen(page, 'settings/backup')
  await expectAccessible(page)
  await page.route(/backup\.worker/, route => route.abort())
  await button(page, 'backup wallet').click()
  await expect(page.getByRole('alert')).toContainText('Check your connection and try again.')
  const body = "onmessage = () => postMessage({ reason: 'Error decompressing wallet' })"
  await page.route(/backup\.worker/, route => route.fulfill({ contentType: 'text/javascript', body }))
  await button(page, 'backup wallet').click()
  await expect(page.getByRole('alert')).toContainText('The backup could not be read back and was not saved.')
  await page.unroute(/backup\.worker/)
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeFocused()
  const { name, content } = await download(page)
  await expect(page.getByText('Look in your downloads.')).toBeVisible()
  expect(name).toMatch(/^bts_default_\d{8}\.bin$/)
  expect(readBackupFile(content, password)).toMatchObject({
    wallet: [{ public_name: 'default', backup_date: expect.any(String) }],
    private_keys: [{ pubkey: expect.stringMatching(/^BTS/) }],
  })

  const secrets = [key, password]
  const traces = [
    ...(await storedRecords(page)),
    ...logged,
    page.url(),
    await page.evaluate(() => JSON.stringify({ ...localStorage })),
  ]
  for (const secret of secrets) expect(traces.filter(trace => trace.includes(secret))).toEqual([])

  const other = await restoreElsewhere(page, world, { name, content })
  await expect(other.getByText('successfully imported wallet default')).toBeVisible()
  expect(await user(other)).toBe('zorb-registrar')
  await expect(other.getByText('Current account: zorb-registrar')).toBeVisible()
  await other.getByRole('link', { name: 'My assets' }).click()
  await expect(other).toHaveURL(/myProperty$/)
  await other.context().close()
})

test('after a change of the password a new backup opens the account, and an old one says that it opens none', async ({
  page,
  world,
}) => {
  await logIn(page)
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await page.goto('/#/settings/backup')
  await expect(page.getByText('Accounts it opens: harbor-7')).toBeVisible()
  await button(page, 'backup wallet').click()
  const before = await download(page)

  await page.reload()
  await page.goto('/#/settings/change-password')
  for (const field of ['New password', 'confirm password']) await page.getByLabel(field).fill('louder-lantern-20')
  await button(page, 'confirm').click()
  await page.getByRole('button', { name: 'Get code' }).click()
  await expect.poll(() => world.control('services.inbox')).toHaveLength(1)
  const [message] = await world.control('services.inbox')
  await page.getByRole('textbox').fill(message?.code ?? '')
  await page.locator('main [type=submit]').click()
  await unlock(page)
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Password of harbor-7').fill(harbor.password)
  await page.keyboard.press('Enter')
  await dialog.getByRole('button', { name: 'confirm' }).click()
  const notice = page.getByRole('alertdialog')
  await notice.getByRole('button', { name: 'confirm' }).click()
  await expect(notice).toContainText('The old password opens it only if wallet default uses that password too')
  await notice.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('Accounts it opens: harbor-7')).toBeVisible()
  await button(page, 'backup wallet').click()
  const after = await download(page)

  for (const [file, account, words] of [
    [before, null, 'No key in this wallet opens an account now.'],
    [after, 'harbor-7', 'Accounts it opens: harbor-7'],
  ] as const) {
    const other = await restoreElsewhere(page, world, file)
    await expect(other.getByText(words)).toBeVisible()
    expect(await user(other)).toBe(account)
    await other.context().close()
  }
})

/** Lets the phone withhold all databases from the next start on, until the user comes back to the app. */
const withhold = (page: Page) =>
  page.addInitScript(() => {
    const { open } = IDBFactory.prototype
    IDBFactory.prototype.open = () => {
      throw new DOMException('Connection to Indexed Database server lost', 'UnknownError')
    }
    document.addEventListener('visibilitychange', () => Object.assign(IDBFactory.prototype, { open }), true)
  })

test('the password dialog says why the wallet is closed, until the phone opens it again', async ({ page, world }) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await own(page, 'harbor-7')
  await withhold(page)
  await page.goto('/?again#/encrypptMemoDemo')
  await page.locator('main button').first().click()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText(/Password of harbor-7.*password of the wallet does not work now.*open it again/)
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(dialog).toContainText('or of the wallet default')
  await expect(dialog).not.toContainText('Close the app')
})

test('where the password of a closed wallet is refused, also at the login, the user reads why', async ({
  page,
  world,
}) => {
  await logIn(page)
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await withhold(page)
  await page.goto('/?again#/encrypptMemoDemo')
  await page.locator('main button').first().click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Password of harbor-7').fill(password)
  await expect(dialog).not.toContainText('open it again')
  await page.keyboard.press('Enter')
  await expect(dialog).toContainText('open it again')
  await dismiss(page)

  await page.goto('/?again#/accountLogin')
  await sendLogin(page, { account: 'harbor-7', password })
  await expect(page.getByRole('main')).toContainText('open it again')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByRole('main')).not.toContainText('open it again')
  await page.locator('main [type=submit]').click()
  await expect(page).not.toHaveURL(/accountLogin/)
})

test('an open page and its dialog say that a later version has taken the wallet', async ({ page, world }) => {
  await logIn(page)
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await page.reload()
  await keyField(page).fill(wifOfSeed('another'))
  await button(page, 'confirm').click()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('Password of the wallet default')
  const other = await page.context().newPage()
  await other.goto('/licenses.md')
  await other.evaluate(async () => {
    const wallet = (await indexedDB.databases()).find(({ name }) => name?.endsWith('_default'))
    indexedDB.open(wallet?.name ?? '', 99)
  })
  await expect(dialog).toContainText('Please update the app')
  await dismiss(page)
  await expect(page.getByRole('alert')).toContainText('Please update the app')
})

test('after a log-out the wallet brings its account back', async ({ page, world }) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await logOut(page)
  await page.getByRole('link', { name: 'Wallets and backup' }).click()
  await expect(page.getByText('No account is open.')).toBeVisible()
  await switchTo(page, 'default')
  await own(page, 'zorb-registrar')
  await expect(page.getByText('No account is open.')).toHaveCount(0)
})

test('the user says once which account is theirs, and switches between wallets without a question', async ({
  page,
  world,
}) => {
  // As long as a name can be.
  const name = `harbor-7${'s'.repeat(55)}`
  await world.control('chain.createAccount', { name, keys: [keyOfSeed(harborSeed), keyOfSeed('thief')] })
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await expect(question(page).getByRole('radio', { checked: false })).toHaveCount(2)
  await expectAccessible(page)
  expect(await cutOff(question(page).locator('label'))).toEqual([])
  expect(await user(page)).toBeNull()
  await page.reload()
  await expect(page.getByRole('main')).toBeVisible()
  expect(await user(page)).toBeNull()
  await page.goto('/#/settings/wallet-manage')
  await switchTo(page, 'default')
  await dismiss(page)
  expect(await user(page)).toBeNull()
  await switchTo(page, 'default')
  await own(page, 'harbor-7')

  await restore(page, 'second', { [`pebble-3active${pebble.password}`]: ['pebble-3'] })
  await expect.poll(() => user(page)).toBe('pebble-3')
  await page.goto('/#/settings/wallet-manage')
  for (let time = 0; time < 5; time += 1) {
    const [wallet, account] = time % 2 === 0 ? ['default', 'harbor-7'] : ['second', 'pebble-3']
    await switchTo(page, wallet)
    await expect.poll(() => user(page)).toBe(account)
    await expect(question(page)).toHaveCount(0)
  }
})

test('after a change of the password elsewhere, no account that others have made takes the place of the own one', async ({
  page,
  world,
}) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await own(page, 'harbor-7')
  await restore(page, 'second', { [`pebble-3active${pebble.password}`]: ['pebble-3'] })
  await loseKey(world)
  await page.goto('/#/settings/wallet-manage')
  await switchTo(page, 'default')
  await expect(question(page)).toContainText('If yours is missing, log in with its name and new password.')
  await expect(question(page).getByRole('radio')).toHaveCount(1)
  await expect(question(page).getByRole('radio', { name: 'harbor-17', checked: false })).toBeVisible()
  expect(await user(page)).toBeNull()
  await dismiss(page)
  expect(await user(page)).toBeNull()
  await expect(page.getByText('No account is open.')).toBeVisible()
})

test('an old backup logs nobody in to an account that others have made since', async ({ page, world }) => {
  await loseKey(world)
  await restore(page, 'default', { [harborSeed]: ['harbor-7'] })
  await expect(question(page).getByRole('radio', { name: 'harbor-17', checked: false })).toBeVisible()
  expect(await user(page)).toBeNull()
  await dismiss(page)
  await expect(page.getByText('successfully imported wallet default')).toBeVisible()
  await expect(page.getByText('harbor-17')).toHaveCount(0)
  expect(await user(page)).toBeNull()
})

test('a backup of another maker opens under a name of its own, and a failed restore stores nothing', async ({
  page,
  world,
}) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  // The addresses of the new key are worked out in the background.
  await expect.poll(() => storedRecords(page)).toContainEqual(expect.stringContaining('"AddressIndex"'))
  const before = await storedRecords(page)
  const stored = storedWallet({
    chainId: '12ab34cd',
    version: 2,
    password,
    brainKey: 'words',
    keys: { [harborSeed]: ['harbor-7'] },
  })
  const [record] = stored.private_keys
  const damaged = makeBackupFile({ ...stored, private_keys: [...stored.private_keys, ...(record ? [record] : [])] })

  await page.goto('/#/settings/import-backup')
  await pick(page, 'holiday.jpg', Buffer.from('no backup'))
  await expect(page.getByRole('alert')).toHaveText('file content format does not match')
  await pick(page, 'Old.bin', damaged)
  await expect(page.getByText(/^SHA1:[0-9a-f]{40}$/)).toBeVisible()
  await expect(page.getByLabel('Wallet Code')).toBeFocused()
  await page.getByLabel('Wallet Code').fill('another password')
  await button(page, 'confirm recovery').click()
  await expect(page.getByRole('alert')).toHaveText('password error')
  await expect(page.getByText('You can still log in with an account’s name and private key.')).toBeVisible()
  await expectAccessible(page)
  await openFile(page)
  const name = page.getByLabel('Wallet name')
  await expect(name).toHaveValue('')
  await expect(button(page, 'confirm')).toBeDisabled()
  await name.fill('default')
  await expect(button(page, 'confirm')).toBeDisabled()
  await name.pressSequentially(' 2.B')
  await expect(name).toHaveValue('default2b')
  await button(page, 'confirm').click()
  await expect(page.getByRole('alert')).toHaveText('The keys in this backup are damaged, so it cannot be restored')
  await expect(name).toHaveValue('default2b')
  expect(await storedRecords(page)).toEqual(before)

  await page.getByRole('link', { name: 'Back' }).click()
  await button(page, 'restore backup').click()
  await button(page, 'reset').click()
  await pick(page, 'old_phone.bin', makeBackupFile(stored))
  await openFile(page)
  await expect(name).toHaveValue('old_phone')
  await button(page, 'confirm').click()
  await expect(page.getByText('successfully imported wallet old_phone')).toBeVisible()
  // The backup names an account of another chain.
  await own(page, 'harbor-7')
  await page.goto('/#/accountLogin')
  await expect(page.getByText('intended for a different block-chain; expecting 12AB, but got')).toBeVisible()
})

test('wallets are switched and deleted, and the last one takes everything with it', async ({ page, world }) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await restore(page, 'second', { [harborSeed]: ['harbor-7'] })
  await page.getByRole('link', { name: 'Back' }).click()
  await button(page, 'restore backup').click()
  await expect(button(page, 'Select wallet file')).toBeVisible()
  await restore(page, 'third', { [`pebble-3active${pebble.password}`]: ['pebble-3'] })
  await page.goto('/#/settings/backup')
  await button(page, 'backup wallet').click()
  await expect(page.getByText(/^bts_third_/)).toBeVisible()

  await page.getByRole('link', { name: 'Back' }).click()
  const wallets = page.getByRole('button', { name: 'current wallet' })
  await expect(wallets).toContainText('third')
  await wallets.click()
  await page.getByRole('menuitemradio', { name: 'default' }).click()
  await expect(wallets).toContainText('default')
  await expect(page.getByText('Wallet default is open')).toBeVisible()
  await expectAccessible(page)
  await button(page, 'backup wallet').click()
  await button(page, 'backup wallet').click()
  await expect(page.getByText(/^bts_default_/)).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()

  const remove = async (name: string) => {
    await wallets.click()
    await page.getByRole('menuitem', { name }).click()
  }
  await remove('default')
  await dismiss(page)
  await expect(wallets).toBeEnabled()
  await remove('default')
  await unlock(page)
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('Without a backup, the money behind them is lost.')
  await page.goBack()
  await expect(question).toHaveCount(0)
  await page.goForward()
  await remove('default')
  await question.getByRole('button', { name: 'confirm' }).click()
  await expect(wallets).toContainText('third')
  await expect(page.getByText('Wallet default is deleted')).toBeVisible()

  // Another one than the open one.
  await remove('second')
  await unlock(page, 'third')
  await question.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByText('Wallet second is deleted')).toBeVisible()
  await expect(wallets).toContainText('third')
  await remove('third')
  const reloaded = page.waitForEvent('load')
  await question.getByRole('button', { name: 'confirm' }).click()
  await reloaded
  await expect(page.getByText('There is no wallet on this phone yet.')).toBeVisible()
  expect((await storedRecords(page)).join()).not.toContain('pubkey')
})

test('after a restart the wallet opens with its password and takes keys; the backup is always of today', async ({
  page,
  world,
}) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await page.goto('/#/settings/backup')
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeVisible()

  await page.reload()
  await page.goto('/#/settings/import-key')
  const one = await world.control('chain.privateKey', { account: 'harbor-7' })
  const two = await world.control('chain.privateKey', { account: 'harbor-7', role: 'owner' })
  const three = await world.control('chain.privateKey', { account: 'marble-21' })
  const message = page.getByRole('alert')
  await keyField(page).fill('no key at all')
  await button(page, 'confirm').click()
  await expect(message).toHaveText('Found key.')
  await expect(page.getByText('This is not a private key.')).toBeVisible()
  await keyField(page).fill(`${one} ${two}`)
  await button(page, 'confirm').click()
  await expect(message).toHaveText('Found 2 valid keys.')
  await expect(page.getByText('leave only one key here and confirm again')).toBeVisible()
  await keyField(page).fill(three)
  await button(page, 'confirm').click()
  await dismiss(page)
  await expect(keyField(page)).toHaveValue(three)
  // A full storage refuses the first key, and then has space again.
  await page.evaluate(() => {
    const { add } = IDBObjectStore.prototype
    IDBObjectStore.prototype.add = () => {
      IDBObjectStore.prototype.add = add
      throw new Error('disk full')
    }
  })
  await button(page, 'confirm').click()
  await unlock(page)
  await expect(message).toHaveText('Key import error: disk full')
  await button(page, 'confirm').click()
  await expect(page.getByText('Successfully imported 3 keys.')).toBeVisible()
  await dismiss(page)
  await keyField(page).fill(three)
  await button(page, 'confirm').click()
  await expect(message).toHaveText('this private key has been imported into the wallet')

  await page.goto('/#/settings/backup')
  await button(page, 'backup wallet').click()
  const { content } = await download(page)
  expect(readBackupFile(content, password)).toMatchObject({ private_keys: { length: 4 } })
})

test('without any node the wallet is there, and its keys can be saved', async ({ page, world }) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await world.control('endpoint.disturb', { path: '/ws/*', do: 'refuse' })
  await page.goto('/#/settings/wallet-manage')
  await page.reload()
  await expect(page.getByRole('button', { name: 'current wallet' })).toContainText('default')
  await button(page, 'backup wallet').click()
  await expect(page).toHaveURL(/settings\/backup/)
  await button(page, 'backup wallet').click()
  const { content } = await download(page)
  expect(readBackupFile(content, password)).toMatchObject({ private_keys: { length: 1 } })
})

test('a first account is free and ends with a backup; later ones are paid by a lifetime member', async ({
  page,
  world,
}) => {
  await page.goto('/#/create-account')
  const name = page.getByLabel('account name')
  await name.fill('sunflower')
  await name.blur()
  await expect(page.getByRole('alert')).toContainText("you're using an advanced account name.")
  await expect(page.getByText("you're using an advanced account name.")).toHaveCount(1)
  await name.fill('lin-wei2019')
  await button(page, 'confirm').click()
  await expect(page.getByLabel('New password')).toBeFocused()
  await page.getByLabel('New password').fill(password)
  await page.getByLabel('confirm password').fill(password)
  await expectAccessible(page)
  const faucet = '/api/v1/accounts'
  await world.control('endpoint.disturb', { path: faucet, do: 'hang' })
  await button(page, 'confirm').click()
  await expect(button(page, 'confirm')).toHaveAttribute('aria-busy', 'true')
  await world.control('endpoint.disturb', { path: faucet, do: 'refuse', text: 'Closed for today' })
  await expect(page.getByRole('alert')).toHaveText('failed to create wallet :lin-wei2019-Closed for today')
  await expect(name).toHaveValue('lin-wei2019')
  await world.control('endpoint.calm')
  // Nothing asks for a payer while the next page loads.
  await page.route(/\/Backup-/, async route => {
    await expect(button(page, 'confirm')).toHaveAttribute('aria-busy', 'true')
    await expect(page.getByRole('combobox')).toHaveCount(0)
    await route.continue()
  })
  await button(page, 'confirm').click()
  await expect(page).toHaveURL(/settings\/backup/)
  expect(await user(page)).toBe('lin-wei2019')
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeVisible()

  await page.goto('/#/settings/import-key')
  await keyField(page).fill(await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await button(page, 'confirm').click()
  await expect(page.getByText('Successfully imported 1 keys.')).toBeVisible()
  await page.goto('/#/create-account')
  const payer = page.getByRole('combobox')
  // The chain has not said yet that this name is taken.
  const search = { method: 'lookup_accounts' }
  await world.control('chain.disturb', { ...search, do: 'hang' })
  await name.fill('lin-wei2019')
  await button(page, 'confirm').click()
  await expect(payer).toBeFocused()
  await world.control('chain.calm', search)
  await name.fill('lin-wei2020')
  // The key can sign for accounts of others too. The user says which is theirs.
  await expect(payer.getByRole('option')).toHaveText(['Select account', 'lin-wei2019'])
  await page.goto('/#/settings/import-key')
  await keyField(page).fill(await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await button(page, 'confirm').click()
  await own(page, 'zorb-registrar')
  // Picking the open wallet leads back to the other one. A confirmation without a choice changes nothing.
  await page.goto('/#/settings/wallet-manage')
  await switchTo(page, 'default')
  await own(page, 'zorb-registrar')
  await switchTo(page, 'default')
  await own(page, 'lin-wei2019')
  await page.goto('/#/create-account')
  await name.fill('lin-wei2020')
  await payer.selectOption('lin-wei2019')
  await expect(page.getByRole('alert')).toContainText('must be a lifetime membership account')
  await payer.selectOption('zorb-registrar')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'confirm').click()
  await page.getByRole('dialog').getByLabel('Password of the wallet default').fill(password)
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'cancel' }).click()
  await expect(name).toHaveValue('lin-wei2020')
  await button(page, 'confirm').click()
  await page.getByRole('dialog').getByRole('button', { name: 'confirm' }).click()
  await expect(page).toHaveURL(/settings\/backup/)
  await button(page, 'backup wallet').click()
  const { content } = await download(page)
  // One imported, and two for each attempt.
  expect(readBackupFile(content, password)).toMatchObject({ private_keys: { length: 9 } })
})

test('a first account stays free for a user who goes back and forward while the next page loads', async ({ page }) => {
  await page.goto('/#/account')
  await page.goto('/#/create-account')
  await expect(page.getByLabel('account name')).toBeVisible()
  // The pages before and after it have to load again.
  await page.reload()
  await page.getByLabel('account name').fill('lin-wei2019')
  await page.getByLabel('New password').fill(password)
  await page.getByLabel('confirm password').fill(password)
  const others = /\/(Account|Backup)-/
  await page.route(others, () => {})
  const isLeaving = page.waitForRequest(others)
  await button(page, 'confirm').click()
  await isLeaving
  await page.goBack()
  await page.goForward()
  await expect(button(page, 'confirm')).toHaveAttribute('aria-busy', 'false')
  await expect(page.getByRole('combobox')).toHaveCount(0)
})

test('the backup page gives no false alarm before a block has a new account', async ({ page, world }) => {
  await world.control('endpoint.disturb', { path: '/api/v1/accounts', do: 'answer', body: {} })
  await page.goto('/#/create-account')
  await page.getByLabel('account name').fill('lin-wei2019')
  await page.getByLabel('New password').fill(password)
  await page.getByLabel('confirm password').fill(password)
  const request = page.waitForRequest(/api\/v1\/accounts/)
  await button(page, 'confirm').click()
  const { account } = (await request).postDataJSON()
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeVisible()
  await expect(page.getByText('does not open lin-wei2019')).toHaveCount(0)
  await world.control('chain.createAccount', { name: account.name, keys: [account.active_key] })
  await expect(page.getByText('Accounts it opens: lin-wei2019')).toBeVisible()
})

test('an account that was made while the app was closed opens by its name', async ({ page, world }) => {
  const faucet = { path: '/api/v1/accounts' }
  const owners = { method: 'get_full_accounts' }
  const name = page.getByLabel('account name')
  await world.control('endpoint.disturb', { ...faucet, do: 'hang' })
  await world.control('chain.disturb', { ...owners, do: 'hang' })
  await page.goto('/#/create-account')
  // Without a wallet a taken name cannot be the user's.
  await name.fill('harbor-7')
  await name.blur()
  await expect(page.getByRole('alert')).toContainText('used by another person')
  await name.fill('lin-wei2019')
  await page.getByLabel('New password').fill(password)
  await page.getByLabel('confirm password').fill(password)
  const request = page.waitForRequest(/api\/v1\/accounts/)
  await button(page, 'confirm').click()
  const { account } = (await request).postDataJSON()
  await page.reload()
  await world.control('chain.createAccount', { name: account.name, keys: [account.active_key] })
  await world.control('endpoint.disturb', { ...faucet, do: 'refuse', text: 'Account exists' })
  await name.fill('lin-wei2019')
  await name.blur()
  // The chain has not said yet whose it is.
  await expect.poll(async () => JSON.stringify(await world.control('chain.calls', owners))).toContain('lin-wei2019')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'confirm').click()
  await unlock(page)
  await world.control('chain.calm', owners)
  await expect(page).toHaveURL(/settings\/backup/)
  expect(await user(page)).toBe('lin-wei2019')

  // A later one has been paid already.
  await world.control('chain.createAccount', { name: 'lin-wei2020', keys: [account.active_key] })
  await page.goto('/#/create-account')
  await expect(page.getByRole('combobox')).toBeVisible()
  await name.fill('lin-wei2020')
  await expect(page.getByRole('combobox')).toHaveCount(0)
  await button(page, 'confirm').click()
  await expect(page.getByText('Accounts it opens: lin-wei2019, lin-wei2020')).toBeVisible()
})

test('a wallet that the phone withholds at the start opens when the user comes back to the app', async ({
  page,
  world,
}) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await withhold(page)
  await page.goto('/?again#/settings/wallet-manage')
  await expect(page.getByRole('alert')).toContainText('Close the app and open it again.')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByRole('button', { name: 'current wallet' })).toContainText('default')
})

test('a backup is saved although the phone closes the databases meanwhile', async ({ page, world }) => {
  await makeWallet(page, await world.control('chain.privateKey', { account: 'harbor-7' }))
  await own(page, 'harbor-7')
  await page.goto('/#/settings/backup')
  await button(page, 'backup wallet').click()
  await expect(button(page, 'download')).toBeVisible()
  await page.evaluate(() => {
    IDBDatabase.prototype.transaction = () => {
      throw new DOMException('Connection to Indexed Database server lost', 'UnknownError')
    }
  })
  await download(page)
  await expect(page.getByText('Look in your downloads.')).toBeVisible()
  await expect(page.getByRole('alert')).toHaveCount(0)
})

test('a key that was imported before a block had its account opens it, and the backup page says so', async ({
  page,
  world,
}) => {
  await makeWallet(page, wifOfSeed('early'))
  // Until then the app looks for accounts, and would ask whose this one is.
  await expect(button(page, 'confirm')).toHaveAttribute('aria-busy', 'false')
  await expect(page.getByText('No key in this wallet opens an account now.')).toBeVisible()
  await world.control('chain.createAccount', { name: 'lin-wei2019', keys: [keyOfSeed('early')] })
  await page.goto('/#/accountLogin')
  await sendLogin(page, { account: 'lin-wei2019', password })
  await expect(page).not.toHaveURL(/accountLogin/)
  await page.goto('/#/settings/backup')
  await expect(page.getByText('Accounts it opens: lin-wei2019')).toBeVisible()
  await expect(page.getByText('does not open')).toHaveCount(0)
  await logIn(page)
  await page.goto('/#/settings/backup')
  await expect(page.getByText('This backup does not open harbor-7')).toBeVisible()
})

test('a second tab saves the keys that the first one has imported since', async ({ page, context, world }) => {
  const other = await context.newPage()
  await other.goto('/#/settings/backup')
  await expect(other.getByText('There is no wallet on this phone yet.')).toBeVisible()
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await expect(other.getByText('Accounts it opens: zorb-registrar')).toBeVisible()
  await button(other, 'backup wallet').click()
  await expect(button(other, 'download')).toBeVisible()

  await keyField(page).fill(await world.control('chain.privateKey', { account: 'harbor-7' }))
  await button(page, 'confirm').click()
  await expect(other.getByText('Accounts it opens: zorb-registrar, harbor-7')).toBeVisible()
  await button(other, 'backup wallet').click()
  const { content } = await download(other)
  expect(readBackupFile(content, password)).toMatchObject({ private_keys: { length: 2 } })
})

test('in the shell the file is in its folder, or the user reads why not', async ({ page, world }) => {
  const files = await ShellFiles.in(page)
  await makeWallet(page, await world.control('chain.privateKey', { account: 'zorb-registrar' }))
  await own(page, 'zorb-registrar')
  await page.goto('/#/settings/backup')
  await button(page, 'backup wallet').click()
  const path = `Download/${await page.getByText(/^bts_default/).evaluate(element => element.firstChild?.textContent)}`
  await files.put(path, Buffer.alloc(5000, 7))
  const isBackedUp = async () => (await storedRecords(page)).some(record => /"backup_date":"/.test(record))

  for (const [step, reason] of [
    ['system', 'Could not access file system, 9'],
    ['folder', 'Could not create dir, 9'],
    ['file', 'Could not create file, 9'],
    ['writer', 'Could not create file writer, 9'],
    ['write', 'The file was not written to its end (9).'],
  ] as const) {
    await files.fail(step)
    await button(page, 'download').click()
    await expect(page.getByRole('alert')).toContainText(reason)
  }
  expect(await isBackedUp()).toBe(false)
  await files.fail()
  await button(page, 'download').click()
  await expect(page.getByText(`Successfully saved file to file:///storage/${path}`)).toBeVisible()
  await expect(page.getByText('Look in your downloads.')).toHaveCount(0)
  expect(readBackupFile(await files.read(path), password)).toMatchObject({ private_keys: { length: 1 } })
  expect(await isBackedUp()).toBe(true)
})

test('the wallet screens fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  await inEveryLanguage(page, async () => {
    for (const address of [
      'settings/wallet-manage',
      'settings/import-key',
      'settings/backup',
      'settings/import-backup',
      'create-account',
    ]) {
      await openScreen(page, address)
      await expect(page.locator('main').getByRole('button').or(page.locator('main p')).first()).toBeVisible()
      expect(await cutOff(page.locator('header, main, main :not(input)'))).toEqual([])
    }
  })
})
