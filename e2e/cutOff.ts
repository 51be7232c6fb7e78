import type { Locator } from '@playwright/test'

/** Returns the HTML of those elements whose content is wider than they are. */
export function cutOff(elements: Locator): Promise<string[]> {
  return elements.evaluateAll(all =>
    all
      .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth + 1 && clientWidth > 0)
      .map(one => one.outerHTML),
  )
}
