import { UserError } from '../UserError'
import { languageLoaded } from './IntlStore'
import type { TextTable } from './keys'
import { type Locale, locales } from './locales'
import { text } from './text'

let choices = 0

async function load(code: Locale): Promise<TextTable> {
  try {
    return await locales[code].load()
  } catch (cause) {
    throw new UserError(text('app.language_unavailable'), { cause })
  }
}

export const IntlActions = {
  /** The user's choice. Of several quick ones the last one wins; one whose texts cannot be loaded changes nothing. */
  async switchLocale(code: Locale): Promise<void> {
    choices += 1
    const choice = choices
    const table = await load(code)
    if (choice === choices) languageLoaded({ code, table })
  },

  /** The services' default. It counts while the user has chosen nothing. */
  async suggestLocale(code: Locale): Promise<void> {
    const table = await load(code)
    if (choices === 0) languageLoaded({ code, table })
  },
}
