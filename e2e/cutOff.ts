import type { Locator } from '@playwright/test'

/** Those of the elements whose content is wider than they are. */
export function cutOff(elements: Locator): Promise<string[]> {
  return elements.evaluateAll(all =>
    all
      .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth + 1 && clientWidth > 0)
      .map(one => one.outerHTML),
  )
}
