import { chromium } from '@playwright/test'
import { preview } from 'vite'
import { afterAll, beforeAll, bench, describe, expect } from 'vitest'
import { findBrowser } from '../../scripts/findBrowser'

/** How many times slower than this machine a phone is. */
const SLOWDOWN = 6
const UPDATES = 40
/** Time until an update is on the screen: the app gathers the node's notices for half a second. */
const UPDATE_MS = 800
const counted = ['ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration']

const bestBid = (price: number, units: number) => ({
  id: '1.7.999999',
  seller: '1.2.1124610',
  for_sale: units,
  expiration: '2035-01-01T00:00:00',
  sell_price: {
    base: { amount: price * 10 ** 6, asset_id: '1.3.4344' },
    quote: { amount: 10 ** 8, asset_id: '1.3.4360' },
  },
})

let end: () => Promise<unknown>
/** Changes the best bid on the chain, and returns how long the page has worked on it, in ms. */
let update: (price: number, units: number) => Promise<number>

beforeAll(async () => {
  const server = await preview({ preview: { port: 0 } })
  const [url = ''] = server.resolvedUrls?.local ?? []
  const executablePath = findBrowser()
  const browser = await chromium.launch({ args: ['--disable-gpu'], ...(executablePath && { executablePath }) })
  end = () => Promise.all([browser.close(), server.close()])
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, isMobile: true })
  const control = (name: string, data = {}) => page.request.post(`${url}sandbox/${name}`, { data })
  await control('chain.holdBlocks')
  await control('chain.simulateTrading', { active: false })
  // Has 50 levels a side, of which the app shows 30 after the first update.
  await page.goto(`${url}#/deal/ZORB.BTC_ZORB.USDT/buy`)
  await page.locator('main section button').first().waitFor()

  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  const worked = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return metrics.reduce((sum, { name, value }) => (counted.includes(name) ? sum + 1000 * value : sum), 0)
  }
  update = async (price, units) => {
    const before = await worked()
    await control('chain.putObject', bestBid(price, units))
    await page.waitForTimeout(UPDATE_MS)
    return (await worked()) - before
  }
}, 60_000)

/** The times of all updates, by the name of their benchmark. */
const times = new Map<string, { readonly limitMs: number; readonly all: number[] }>()

function measure(name: string, limitMs: number, change: (index: number) => Promise<number>) {
  const all: number[] = []
  times.set(name, { limitMs, all })
  bench(
    name,
    async () => {
      all.push(await change(all.length))
    },
    { time: 0, warmupTime: 0, warmupIterations: 0, iterations: UPDATES },
  )
}

// Wanted, in ms of script, style and layout. Needs `npm run build`.
describe('an update of the order book on the trading page', () => {
  measure('one amount', 10, index => update(94_200, 471_000_000 - 1_000_000 * index))
  measure('a new best price', 16, index => update(94_200 + 10 * (index % 2), 471_000_000))
})

afterAll(async () => {
  await end()
  for (const [name, { limitMs, all }] of times) {
    // The first updates run code that is not compiled yet. The browser slows some others down less than it should: the
    // median of the same build differs by a fiftieth between runs, the lower times by a third.
    const measured = all.slice(UPDATES / 4).sort((a, b) => a - b)
    const ms = measured[Math.floor(measured.length / 2)] ?? 0
    console.log(`${name}: ${ms.toFixed(1)} ms`)
    expect(ms, name).toBeLessThanOrEqual(limitMs)
  }
})
