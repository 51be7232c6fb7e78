import AxeBuilder from '@axe-core/playwright'
import { expect, type Page } from '@playwright/test'

/**
 * Rules that do not fit this app: the phone's shell shows the page at a fixed scale; `.app` has the page's real language tags;
 * browsers let the keyboard reach a scrolling region without controls.
 */
const unfit = ['meta-viewport', 'html-lang-valid', 'scrollable-region-focusable']

/** Fails for anything on the page that a keyboard, a screen reader or weak eyes cannot use. */
export async function expectAccessible(page: Page): Promise<void> {
  await expect(page.getByRole('main')).toBeVisible()
  // What still fades in has too little contrast.
  await page.waitForFunction(() =>
    document.getAnimations().every(({ effect }) => effect?.getComputedTiming().endTime === Number.POSITIVE_INFINITY),
  )
  // Skeletons cover their text with a colour that changes all the time.
  const axe = new AxeBuilder({ page }).disableRules(unfit).exclude('.skeleton')
  const { violations } = await axe.analyze()
  const faults = violations.flatMap(({ id, help, nodes }) => nodes.map(({ target }) => `${id}: ${help} (${target})`))
  expect(faults).toEqual([])
}
