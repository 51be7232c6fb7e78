import type { Page } from '@playwright/test'

interface ShellNotes {
  /** What the app has sent, oldest first. */
  readonly calls: { readonly name: string; readonly data: unknown }[]
  /** When the app let the splash screen go, in ms since the page began. */
  splashGoneAt: number | undefined
  bringBridge(): void
  ask(name: string): Promise<unknown>
}

declare global {
  var shell: ShellNotes
}

/** The native shell around the app, as far as the page sees it. */
export class PhoneShell {
  readonly #page: Page

  private constructor(page: Page) {
    this.#page = page
  }

  /** Adds the shell to a page that is not open yet. A late bridge comes with `bringBridge`. */
  static async around(page: Page, bridge: 'ready' | 'late' = 'ready'): Promise<PhoneShell> {
    await page.addInitScript(isReady => {
      type Answer = (data: Readonly<Record<string, unknown>>, respond: (reply: unknown) => void) => void
      const handlers = new Map<string, Answer>()
      globalThis.shell = {
        calls: [],
        splashGoneAt: undefined,
        bringBridge: () => {
          const bridge = {
            registerHandler: (name: string, handler: Answer) => void handlers.set(name, handler),
            callHandler: (name: string, data: unknown, onResponse: (response: unknown) => void) => {
              globalThis.shell.calls.push({ name, data })
              onResponse({ code: '200' })
            },
          }
          globalThis.NativeBridge = bridge
          for (const callback of globalThis.bridgeCallbackQueue?.splice(0) ?? []) callback(bridge)
        },
        ask: name =>
          new Promise((resolve, reject) => {
            const handler = handlers.get(name)
            if (handler) handler({}, resolve)
            else reject(new Error(`The app answers no "${name}".`))
          }),
      }
      globalThis.NativeSplash = {
        hide: () => {
          globalThis.shell.splashGoneAt ??= performance.now()
        },
      }
      if (isReady) globalThis.shell.bringBridge()
    }, bridge === 'ready')
    return new PhoneShell(page)
  }

  /** Calls the functions that wait for the bridge, oldest first. */
  bringBridge(): Promise<void> {
    return this.#page.evaluate(() => globalThis.shell.bringBridge())
  }

  /** The app's answer to a request of the shell. */
  ask(name: string): Promise<unknown> {
    return this.#page.evaluate(asked => globalThis.shell.ask(asked), name)
  }

  calls(): Promise<ShellNotes['calls']> {
    return this.#page.evaluate(() => globalThis.shell.calls)
  }

  splashGoneAt(): Promise<number | undefined> {
    return this.#page.evaluate(() => globalThis.shell.splashGoneAt)
  }
}
