import { withTimeout } from '@chainlib/withTimeout'
import { UserError } from '../UserError'
import { IntlStore, textsLoaded } from './IntlStore'
import type { Locale } from './locales'
import { isComplete, loadTexts } from './tablesInUse'
import { text } from './text'

/** After this time the app goes on in Chinese, and changes when the texts arrive. */
const TIMEOUT_MS = 3_000
const RETRY_MS = 5_000

let choices = 0

/** Loads the texts, retrying while they are wanted. Settles after `TIMEOUT_MS` at the latest. */
async function speak(code: Locale, isWanted: () => boolean): Promise<void> {
  const load = async (): Promise<void> => {
    while (isWanted()) {
      try {
        const loaded = await loadTexts(code)
        if (isWanted()) textsLoaded(loaded)
        return
      } catch (error) {
        console.warn(error)
        await new Promise(resolve => setTimeout(resolve, RETRY_MS))
      }
    }
  }
  await withTimeout(load(), TIMEOUT_MS, new Error(`The texts in "${code}" are late.`)).catch(console.warn)
}

export const IntlActions = {
  /** The user's choice. Of several quick ones the last one wins. If its texts cannot be loaded, nothing changes. */
  async switchLocale(code: Locale): Promise<void> {
    choices += 1
    const choice = choices
    try {
      const loaded = await loadTexts(code)
      if (choice === choices) textsLoaded(loaded)
    } catch (cause) {
      throw new UserError(text('app.language_unavailable'), { cause })
    }
  },

  /** The choice of an earlier visit. */
  async resumeLocale(code: Locale): Promise<void> {
    choices += 1
    const choice = choices
    await speak(code, () => choice === choices)
  },

  /** The services' default. It counts while the user has chosen nothing. */
  async suggestLocale(code: Locale): Promise<void> {
    await speak(code, () => choices === 0)
  },

  /** Loads the tables that have been added since the language was loaded. */
  async completeTexts(): Promise<void> {
    const { code } = IntlStore.getState().loaded
    await speak(code, () => {
      const { loaded } = IntlStore.getState()
      return loaded.code === code && !isComplete(loaded)
    })
  },
}
