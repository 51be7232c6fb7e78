import { apiConfig } from '@core/config'
import { isIOS } from '@core/device'
import { IntlActions } from '@core/i18n/IntlActions'
import { isLocale, type Locale } from '@core/i18n/locales'
import { queryClient } from '@core/queryClient'
import { textual } from '@core/schema'
import { storage } from '@core/storage'
import { askOpenly } from '@domain/services/requests/askOpenly'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { tradePairsQuery, ZorbDexMethod } from '@domain/services/ZorbDexMethod'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import { type AppVersion, SettingsActions } from './SettingsActions'
import { SettingsStore } from './SettingsStore'

/** Sends the requests of the start, which does not wait for them. The app works without the replies. */
export function askServices(): void {
  const answers = [askLanguage(), askVersion(), askMarkets(), askTradePairs()]
  for (const answer of answers) answer.catch(console.warn)
}

/** Reads the changes of the market list. Settles when the store has them. */
export function onUpdateMarkets(): Promise<void> {
  return askMarkets(storage.get('lastTime', v.string(), ''))
}

async function askMarkets(since?: string): Promise<void> {
  SettingsActions.updateMarkets(await ZorbDexMethod.getExchangeMarket(since))
}

/** Reads the trade pairs ahead, for the gateway's pages. */
async function askTradePairs(): Promise<void> {
  if (AccountStore.getState().currentAccount) await queryClient.fetchQuery(tradePairsQuery)
}

const defaultLanguage: Endpoint<Locale> = { path: apiConfig.defaultLanguage, data: v.custom<Locale>(isLocale) }

const SUGGESTED = 'suggestedLocale'

/** Returns the default language that the services named last. */
export function lastSuggestion(): Locale | undefined {
  return storage.get(SUGGESTED, defaultLanguage.data, undefined)
}

async function askLanguage(): Promise<void> {
  if (SettingsStore.getState().settings.locale) return
  const outcome = await askOpenly(defaultLanguage)
  if (outcome.kind !== 'done') return
  storage.remember(SUGGESTED, outcome.data)
  await IntlActions.suggestLocale(outcome.data)
}

const appVersion: Endpoint<AppVersion> = {
  path: apiConfig.VERSION,
  data: v.object({
    version: v.string(),
    versionContent: v.nullish(v.string(), ''),
    // Without an address there is no update.
    downloadUrl: v.pipe(v.string(), v.nonEmpty()),
    updateFlag: v.nullish(textual, ''),
  }),
}

export async function askVersion(): Promise<void> {
  // The login calls the two kinds of phone the other way round.
  const outcome = await askOpenly(appVersion, { deviceOS: isIOS() ? '01' : '02' })
  if (outcome.kind === 'done') SettingsActions.updateVersion(outcome.data)
}
