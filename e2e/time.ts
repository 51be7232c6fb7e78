import { expect, type Page } from '@playwright/test'
import type { TestWorld } from './fixtures'

/** Puts the clocks of the phone and of the world forward. */
export async function pass(page: Page, world: TestWorld, seconds: number): Promise<void> {
  await world.control('clock.advance', { ms: seconds * 1000 })
  await page.clock.fastForward(seconds * 1000)
}

/** Stops the phone's clock, which only `page.clock` then advances. `page.clock.install` has to come before the page. */
export async function stopClock(page: Page): Promise<void> {
  // The clock cannot stop in the past, where a slow machine arrives too late. It stands still after that error.
  await expect(async () => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))).toPass()
}

/** Waits until the next one-minute round of the game is at least 20 s away: it must not begin within a step of the test. */
export async function awaitCalm(page: Page, world: TestWorld): Promise<void> {
  const second = Math.floor(Date.now() / 1000) % 60
  if (second > 35) await pass(page, world, 65 - second)
}
