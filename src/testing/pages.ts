import { STORAGE_KEY } from '@core/storage'
import { vi } from 'vitest'

/**
 * For tests: takes the place of the page's events. Returns a function that reports a record as changed by another page, or without a
 * name everything as removed.
 */
export function stubStorageEvents(): (name?: string) => void {
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  return name => page.dispatchEvent(Object.assign(new Event('storage'), { key: name ? STORAGE_KEY + name : null }))
}

/**
 * For tests: opens another page of the app. The modules that are imported next are loaded once more, and share only the storage with
 * earlier pages. Returns what `stubStorageEvents` returns.
 */
export function openNewPage(): (name?: string) => void {
  vi.resetModules()
  return stubStorageEvents()
}
