import { IntlActions } from '@core/i18n/IntlActions'
import { willTransitionTo } from '@domain/node/connection'
import { askServices } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { forgetCardsOfOthers } from '@screens/card/rememberedCard'

/** The app does not wait longer for a node before it shows itself. */
const SEARCH_MS = 2500

/** Settles when there is something to show: the app has looked for a node, and speaks the user's language if it can. */
export async function startUp(): Promise<void> {
  forgetCardsOfOthers()
  const search = willTransitionTo()
  askServices()
  const limit = new Promise(resolve => setTimeout(resolve, SEARCH_MS))
  await Promise.all([Promise.race([search, limit]), speakChosenLanguage()])
}

async function speakChosenLanguage(): Promise<void> {
  const { locale } = SettingsStore.getState().settings
  if (locale) await IntlActions.resumeLocale(locale)
}
