import { expect, type Page } from '@playwright/test'

const languages = ['简体中文', 'English', '繁體中文', '日本語', '한국어', 'Bahasa Indonesia', 'Tiếng Việt']

/** The language of a new user. One that is chosen later stays. */
export async function speak(page: Page, locale: string): Promise<void> {
  await page.addInitScript(code => {
    const key = '_vantrix_wallet__settings_v3'
    if (!localStorage.getItem(key)) localStorage.setItem(key, JSON.stringify({ locale: code }))
  }, locale)
}

/** Chooses each language in turn, as a user would, and calls `look`. */
export async function inEveryLanguage(page: Page, look: () => Promise<void>): Promise<void> {
  for (const language of languages) {
    await page.goto('/#/account/language')
    await page.getByRole('button', { name: language }).click()
    await expect(page.getByRole('button', { name: language })).toHaveAttribute('aria-current', 'true')
    await look()
  }
}
