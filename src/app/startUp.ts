import { IntlActions } from '@core/i18n/IntlActions'
import { willTransitionTo } from '@domain/node/connection'
import { askServices, lastSuggestion } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { forgetCardsOfOthers } from '@screens/card/rememberedCard'

/** The app does not wait longer for a node before it shows itself. */
const SEARCH_MS = 300
/** The same while the language is not known: the first screen would soon change it. */
const FIRST_SEARCH_MS = 1000

/** Settles when there is something to show: the app has looked for a node, and speaks the user's language if it can. */
export async function startUp(): Promise<void> {
  forgetCardsOfOthers()
  const search = willTransitionTo()
  askServices()
  const texts = loadKnownLanguage()
  const limit = new Promise(resolve => setTimeout(resolve, texts ? SEARCH_MS : FIRST_SEARCH_MS))
  await Promise.all([Promise.race([search, limit]), texts])
}

/** Loads the language that the user has chosen, else the one that the services named last. Returns undefined if there is none. */
function loadKnownLanguage(): Promise<void> | undefined {
  const { locale } = SettingsStore.getState().settings
  if (locale) return IntlActions.resumeLocale(locale)
  const suggestion = lastSuggestion()
  return suggestion && IntlActions.suggestLocale(suggestion)
}
