import { type Browser, chromium, type Page } from '@playwright/test'
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, beforeAll, bench, describe } from 'vitest'
import { findBrowser } from '../../scripts/findBrowser.ts'
import type { Way } from './measure'

let server: ViteDevServer
let browser: Browser
let page: Page

beforeAll(async () => {
  server = await createServer({
    configFile: false,
    appType: 'custom',
    logLevel: 'error',
    server: { port: 0 },
    optimizeDeps: { noDiscovery: true },
  })
  await server.listen()
  const executablePath = findBrowser()
  browser = await chromium.launch(executablePath ? { executablePath } : {})
  page = await browser.newPage({ bypassCSP: true })
  await page.goto(server.resolvedUrls?.local[0] ?? '')
  await page.addScriptTag({ type: 'module', url: '/bench/photos/measure.ts' })
})

afterAll(async () => {
  await browser.close()
  await server.close()
})

// Wanted: at most a quarter more time than the bare steps take. The block is longer, because an image element is decoded
// while it is drawn.
describe('a photo of 12 megapixels', () => {
  for (const way of ['decode and encode', 'recompress'] satisfies Way[]) {
    const blocks: number[] = []
    const measure = async () => {
      blocks.push(await page.evaluate(way => longestBlock(way), way))
    }
    const report = (_: unknown, mode?: string) => {
      const longest = Math.max(...blocks).toFixed(0)
      if (mode === 'run') console.log(`${way}: the main thread was blocked for ${longest} ms at most`)
    }
    bench(way, measure, { iterations: 5, warmupIterations: 1, time: 0, warmupTime: 0, teardown: report })
  }
})
