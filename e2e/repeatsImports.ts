import type { Page } from '@playwright/test'

/** Whether the browser repeats an `import()` that has failed. If it never does, only loading the page again brings the file. */
export async function repeatsImports(page: Page): Promise<boolean> {
  const file = 'http://localhost/late.js'
  const headers = { 'Access-Control-Allow-Origin': '*' }
  await page.route(file, route => route.fulfill({ contentType: 'text/javascript', headers }))
  await page.route(file, route => route.abort(), { times: 1 })
  const load = () => page.evaluate(address => import(address).then(Boolean, () => false), file)
  await load()
  return load()
}
