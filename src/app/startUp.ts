import { IntlActions } from '@core/i18n/IntlActions'
import { phoneLocale } from '@core/i18n/phoneLocale'
import { willTransitionTo } from '@domain/node/connection'
import { askServices, lastSuggestion } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { forgetCardsOfOthers } from '@screens/card/rememberedCard'

/** The app does not wait longer for a node before it shows itself. */
const SEARCH_MS = 300

/** Settles when there is something to show: the app has looked for a node, and speaks the user's language if it can. */
export async function startUp(): Promise<void> {
  forgetCardsOfOthers()
  const search = willTransitionTo()
  askServices()
  const limit = new Promise(resolve => setTimeout(resolve, SEARCH_MS))
  await Promise.all([Promise.race([search, limit]), loadLanguage()])
}

/** Loads the language that the user has chosen, else the one that the services named last, else that of the phone. */
async function loadLanguage(): Promise<void> {
  const { locale } = SettingsStore.getState().settings
  if (locale) return IntlActions.resumeLocale(locale)
  const likely = lastSuggestion() ?? phoneLocale()
  if (likely) await IntlActions.suggestLocale(likely)
}
