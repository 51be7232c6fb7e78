import { apiConfig } from '@core/config'
import { isIOS } from '@core/device'
import { fieldsOf } from '@core/fieldsOf'
import { IntlActions } from '@core/i18n/IntlActions'
import { isLocale } from '@core/i18n/locales'
import { storage } from '@core/storage'
import { askOpenly } from '@domain/services/requests/askOpenly'
import { ZorbDexMethod } from '@domain/services/ZorbDexMethod'
import { type AppVersion, SettingsActions } from './SettingsActions'
import { SettingsStore } from './SettingsStore'

/** Once, at the start. Nobody waits for the answers, and the app does without those that fail to come. */
export function askServices(): void {
  const answers = [askLanguage(), askVersion(), askMarkets(), askTradePairs()]
  for (const answer of answers) answer.catch(console.warn)
}

/** Asks what has changed in the market list. Settles when the store holds it. */
export function onUpdateMargets(): Promise<void> {
  return askMarkets(storage.get('lastTime', ''))
}

async function askMarkets(since?: string): Promise<void> {
  SettingsActions.updateMarkets(await ZorbDexMethod.getExchangeMarket(since))
}

/** They stay in storage, where the gateway's pages find them. */
async function askTradePairs(): Promise<void> {
  if (storage.has('currentAccount')) await ZorbDexMethod.getifTrade()
}

async function askLanguage(): Promise<void> {
  if (SettingsStore.getState().settings.locale) return
  const outcome = await askOpenly(apiConfig.defaultLanguage)
  if (outcome.kind === 'ok' && isLocale(outcome.data)) await IntlActions.suggestLocale(outcome.data)
}

async function askVersion(): Promise<void> {
  // The login calls the two kinds of phone the other way round.
  const outcome = await askOpenly(apiConfig.VERSION, { deviceOS: isIOS() ? '01' : '02' })
  if (outcome.kind === 'ok' && isVersion(outcome.data)) SettingsActions.updateVersion(outcome.data)
}

function isVersion(data: unknown): data is AppVersion {
  return typeof fieldsOf(data)['version'] === 'string'
}
