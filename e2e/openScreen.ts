import type { Page } from '@playwright/test'

/** Opens an address of the running app, and waits until its screen has replaced the previous one, which stays while it loads. */
export async function openScreen(page: Page, address: string): Promise<void> {
  const previous = await page.locator('main').first().elementHandle()
  await page.goto(`/#/${address}`)
  await previous?.waitForElementState('hidden')
}
