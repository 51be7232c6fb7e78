import type { Page } from '@playwright/test'

/**
 * Expects an action to show a text that vanishes by itself, in as many places as `times` says. The page looks for it from before the
 * action: on a busy machine the test itself can look too late.
 */
export async function expectBriefly(page: Page, text: RegExp, act: () => Promise<unknown>, times = 1): Promise<void> {
  const shown = page.waitForFunction(
    // biome-ignore lint/performance/useDomNodeTextContent: hidden text does not count.
    expected => document.body.innerText.split(expected.text).length === expected.times + 1,
    { text, times },
    // A timer also runs while the machine is too busy to draw.
    { polling: 100 },
  )
  await Promise.all([shown, act()])
}
