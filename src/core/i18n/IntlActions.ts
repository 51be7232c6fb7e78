import { withTimeout } from '@chainlib/withTimeout'
import { fileMissing, ReleaseStore } from '../missingFiles'
import { IntlStore, textsLoaded } from './IntlStore'
import type { Locale } from './locales'
import { isComplete, loadTexts } from './tablesInUse'

/** After this timeout the app starts in Chinese, and changes the language when the texts arrive. */
const TIMEOUT_MS = 3_000
const RETRY_MS = 5_000

/** Number of the user's latest choice. 0: none. */
let choices = 0
/** The default language, as it was suggested last. */
let suggestion: Locale | undefined

/** Loads the texts of a language and uses them. Retries while they are wanted, but returns after `TIMEOUT_MS`. */
async function applyTexts(code: Locale, isWanted: () => boolean): Promise<void> {
  const load = async (): Promise<void> => {
    let hasFailed = false
    while (isWanted()) {
      try {
        const loaded = await loadTexts(code)
        if (isWanted()) textsLoaded(loaded)
        break
      } catch (error) {
        console.warn(error)
        if (hasFailed) await ReleaseStore.lack('texts', true)
        hasFailed = true
        await new Promise(resolve => setTimeout(resolve, RETRY_MS))
      }
    }
    if (hasFailed) await ReleaseStore.lack('texts', false)
  }
  await withTimeout(load(), TIMEOUT_MS, new Error(`The texts in "${code}" are late.`)).catch(console.warn)
}

export const IntlActions = {
  /** Switches to the language that the user chose last. Throws if its texts cannot be loaded. */
  async switchLocale(code: Locale): Promise<void> {
    choices += 1
    const choice = choices
    try {
      const loaded = await loadTexts(code)
      if (choice === choices) textsLoaded(loaded)
    } catch (cause) {
      // The previous choice, or the default, is wanted again.
      if (choice === choices) choices -= 1
      await fileMissing(cause)
    }
  },

  /** Switches to the language that the user chose on an earlier visit. */
  async resumeLocale(code: Locale): Promise<void> {
    choices += 1
    const choice = choices
    await applyTexts(code, () => choice === choices)
  },

  /** Switches to a default language, unless the user has chosen one. */
  async suggestLocale(code: Locale): Promise<void> {
    suggestion = code
    await applyTexts(code, () => choices === 0 && suggestion === code)
  },

  /** Loads the tables that have been added since the language was loaded. */
  async completeTexts(): Promise<void> {
    const { code } = IntlStore.getState().loaded
    await applyTexts(code, () => {
      const { loaded } = IntlStore.getState()
      return loaded.code === code && !isComplete(loaded)
    })
  },
}
