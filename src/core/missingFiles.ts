import { BaseStore } from './BaseStore'
import { hasNewVersion } from './http'
import { text } from './i18n/text'
import { UserError } from './UserError'

/** The key of the text that says why the page must be loaded again. */
export type ReloadReason = 'app.replaced' | 'app.load_failed'

class Store extends BaseStore<{ reason: ReloadReason | undefined }> {
  #asking: Promise<boolean> | undefined
  /** Whether the server has answered the last question. */
  #isOnline = false
  readonly #lacking = new Set<string>()

  /**
   * Finds out whether a release is the reason that a file could not be loaded. The bundler and the code that needs the file ask at the
   * same time.
   */
  readonly ask = (): Promise<boolean> => {
    this.#asking ??= this.#compare().finally(() => {
      this.#asking = undefined
    })
    return this.#asking
  }

  /**
   * Tells whether the page lacks something that it needs, also after a retry: Firefox and older versions of Chrome never repeat an
   * `import()` that has failed. Without a connection the page waits for one.
   */
  async lack(what: 'dialogs' | 'texts', isLacking: boolean): Promise<void> {
    if (isLacking) await this.ask()
    if (isLacking && this.#isOnline) this.#lacking.add(what)
    else this.#lacking.delete(what)
    if (!this.#isReplaced()) this.setState({ reason: this.#lacking.size > 0 ? 'app.load_failed' : undefined })
  }

  #isReplaced(): boolean {
    return this.getState().reason === 'app.replaced'
  }

  async #compare(): Promise<boolean> {
    // What loads late is tried again every few seconds.
    if (this.#isReplaced()) return true
    const isReplaced = await hasNewVersion()
    this.#isOnline = isReplaced !== undefined
    if (isReplaced) this.setState({ reason: 'app.replaced' })
    return isReplaced ?? false
  }
}

/** Whether only loading the page again brings the files that it needs, such as after a release. */
export const ReleaseStore = new Store({ reason: undefined })

/** Throws an error that says why a file is missing: the connection, or a release since the page was opened. */
export async function fileMissing(cause: unknown): Promise<never> {
  throw new UserError(text((await ReleaseStore.ask()) ? 'app.replaced' : 'app.load_failed'), { cause })
}
