import { withTimeout } from '@chainlib/withTimeout'
import { IntlActions } from '@core/i18n/IntlActions'
import { phoneLocale } from '@core/i18n/locales'
import { loadTexts } from '@core/i18n/tablesInUse'
import { willTransitionTo } from '@domain/node/connection'
import { askServices, lastSuggestion } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { forgetCardsOfOthers } from '@screens/card/rememberedCard'

/** The app does not wait longer for a node before it shows itself. */
const SEARCH_MS = 300
/** On the first start it waits as long for the services to name its language: the first screen would soon change it. */
const LANGUAGE_MS = 1000

/** Settles when there is something to show: the app has looked for a node, and speaks the user's language if it can. */
export async function startUp(): Promise<void> {
  forgetCardsOfOthers()
  const search = willTransitionTo()
  const named = askServices()
  const limit = new Promise(resolve => setTimeout(resolve, SEARCH_MS))
  await Promise.all([Promise.race([search, limit]), loadKnownLanguage() ?? loadFirstLanguage(named)])
}

/** Loads the language that the user has chosen, else the one that the services named last. Returns undefined if there is none. */
function loadKnownLanguage(): Promise<void> | undefined {
  const { locale } = SettingsStore.getState().settings
  if (locale) return IntlActions.resumeLocale(locale)
  const suggestion = lastSuggestion()
  return suggestion && IntlActions.suggestLocale(suggestion)
}

/** Waits until the services have `named` a language. While they are silent, that of the phone stands in. */
async function loadFirstLanguage(named: Promise<void>): Promise<void> {
  const code = phoneLocale()
  // They are likely to name the same.
  if (code) loadTexts(code).catch(console.warn)
  const late = new Error('The services have not named a language yet.')
  await withTimeout(named, LANGUAGE_MS, late).catch(() => code && IntlActions.assumeLocale(code))
}
