import { BaseStore } from './BaseStore'
import { hasNewVersion } from './http'
import { text } from './i18n/text'
import { UserError } from './UserError'

class Store extends BaseStore<{ isReplaced: boolean }> {
  #asking: Promise<boolean> | undefined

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

  async #compare(): Promise<boolean> {
    // What loads late is tried again every few seconds.
    if (!this.getState().isReplaced && (await hasNewVersion())) this.setState({ isReplaced: true })
    return this.getState().isReplaced
  }
}

/** Whether this page has asked for a file that a newer version of the app has replaced. */
export const ReleaseStore = new Store({ isReplaced: false })

/** Throws an error that says why a file is missing: the connection, or a release since the page was opened. */
export async function fileMissing(cause: unknown): Promise<never> {
  throw new UserError(text((await ReleaseStore.ask()) ? 'app.replaced' : 'app.load_failed'), { cause })
}
