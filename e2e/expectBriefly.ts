import type { Page } from '@playwright/test'

/**
 * Expects an action to show a text that vanishes by itself. The page looks for it from before the action: on a busy machine the test
 * itself can look too late.
 */
export async function expectBriefly(page: Page, text: RegExp, act: () => Promise<unknown>): Promise<void> {
  const shown = page.waitForFunction(
    // biome-ignore lint/performance/useDomNodeTextContent: hidden text does not count.
    expected => expected.test(document.body.innerText),
    text,
    // A timer also runs while the machine is too busy to draw.
    { polling: 100 },
  )
  await Promise.all([shown, act()])
}
