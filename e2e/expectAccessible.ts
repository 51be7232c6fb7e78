import AxeBuilder from '@axe-core/playwright'
import { expect, type Page } from '@playwright/test'

/** Nothing on the page may shut out people who use it by key, by ear or with weak eyes. */
export async function expectAccessible(page: Page): Promise<void> {
  // The phone's shell shows the page at a fixed scale, and reads the page's own language tags. `.app` has the real ones.
  const { violations } = await new AxeBuilder({ page }).disableRules(['meta-viewport', 'html-lang-valid']).analyze()
  const faults = violations.flatMap(({ id, help, nodes }) => nodes.map(({ target }) => `${id}: ${help} (${target})`))
  expect(faults).toEqual([])
}
