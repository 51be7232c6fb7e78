import { setTimeout } from 'node:timers/promises'
import { type APIRequestContext, type BrowserContext, test as base, expect } from '@playwright/test'
import type { ControlName, ControlOptions, Outcome } from '../sandbox/controls.ts'

/** The sandbox world of one test: the page, its requests and its sockets meet no other. */
export class TestWorld {
  readonly name: string
  readonly #request: APIRequestContext

  constructor(name: string, request: APIRequestContext) {
    this.name = name
    this.#request = request
  }

  enter(context: BrowserContext): Promise<void> {
    return context.addCookies([{ name: 'world', value: this.name, domain: 'localhost', path: '/' }])
  }

  async control<Name extends ControlName>(name: Name, ...[options = {}]: ControlOptions<Name>): Promise<Outcome<Name>> {
    const headers = { cookie: `world=${this.name}` }
    const response = await this.#request.post(`/sandbox/${name}`, { headers, data: options })
    if (!response.ok()) throw new Error(`${name}: ${await response.text()}`)
    return response.json()
  }
}

/** The longest bars that charts begin during a day. Days, months and quarters of the services begin with one. */
const barMs = 4 * 3_600_000

export const test = base.extend<{ world: TestWorld }>({
  world: async ({ request }, use, { testId, retry }) => {
    // None may begin within a test. A timer can end a millisecond early.
    const left = barMs - (Date.now() % barMs)
    if (left < 60_000) await setTimeout(left + 10)
    const world = new TestWorld(`${testId}-${retry}`, request)
    await use(world)
    await world.control('world.reset')
  },
  context: async ({ world, context }, use) => {
    await world.enter(context)
    await use(context)
  },
})

export { expect }
