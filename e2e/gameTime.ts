import type { Page } from '@playwright/test'
import type { TestWorld } from './fixtures'

/** Lets time pass for the services and for the phone. */
export async function pass(page: Page, world: TestWorld, seconds: number): Promise<void> {
  await world.control('clock.advance', { ms: seconds * 1000 })
  await page.clock.fastForward(seconds * 1000)
}

/** Waits until the next round of a minute is at least 20 s away, so that it does not begin within a step of the test. */
export async function awaitCalm(page: Page, world: TestWorld): Promise<void> {
  const second = Math.floor(Date.now() / 1000) % 60
  if (second > 35) await pass(page, world, 65 - second)
}
