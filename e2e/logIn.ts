import { expect, type Page } from '@playwright/test'

/** Accounts of the sandbox. */
export const harbor = { account: 'harbor-7', password: 'quiet-lantern-19' }
/** The services ask for a code when this account logs in. */
export const marble = { account: 'marble-21', password: 'silver-anchor-44' }
/** Has a card that waits for its activation, and no proved identity. */
export const pebble = { account: 'pebble-3', password: 'narrow-bridge-27' }
/** Holds 80 USDT and no other coin. */
export const brook = { account: 'brook-8', password: 'single-pebble-16' }

type Person = typeof harbor

/** Types into the login screen, which must be open, and sends it. */
export async function sendLogin(page: Page, { account, password }: Person): Promise<void> {
  await page.locator('[name=account]').fill(account)
  await page.locator('[name=password]').fill(password)
  await page.locator('main [type=submit]').click()
}

/** Logs in as a user does. Afterwards go on within the page: a reload forgets the keys. */
export async function logIn(page: Page, person: Person = harbor): Promise<void> {
  await page.goto('/#/accountLogin')
  await sendLogin(page, person)
  await expect(page).not.toHaveURL(/accountLogin/)
}

/** Logs out as a user does, on a page in English. */
export async function logOut(page: Page): Promise<void> {
  await page.goto('/#/accountInfo')
  await page.getByRole('main').getByRole('button', { name: 'log out' }).click()
  const dialog = page.getByRole('dialog')
  for (const box of await dialog.getByRole('checkbox').all()) await box.check()
  await dialog.getByRole('button', { name: 'log out' }).click()
  await expect(page).toHaveURL(/accountLogin/)
}
