import type { Page } from '@playwright/test'

/** Returns a list that gets the address of each later request of the page that matches. */
export function requestsTo(page: Page, address: RegExp): readonly string[] {
  const sent: string[] = []
  page.on('request', request => address.test(request.url()) && sent.push(request.url()))
  return sent
}
