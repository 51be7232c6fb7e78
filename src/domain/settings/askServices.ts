import { apiConfig } from '@core/config'
import { isIOS } from '@core/device'
import { type Query, requestJson, serviceUrl } from '@core/http'
import { IntlActions } from '@core/i18n/IntlActions'
import { isLocale } from '@core/i18n/locales'
import { type AppVersion, SettingsActions } from './SettingsActions'
import { SettingsStore } from './SettingsStore'

/** Once, at the start. Nobody waits for the answers, and the app does without those that fail to come. */
export function askServices(): void {
  for (const answer of [askLanguage(), askVersion()]) answer.catch(console.warn)
}

async function askLanguage(): Promise<void> {
  if (SettingsStore.getState().settings.locale) return
  const locale = await ask(apiConfig.defaultLanguage)
  if (isLocale(locale)) await IntlActions.suggestLocale(locale)
}

async function askVersion(): Promise<void> {
  // The login calls the two kinds of phone the other way round.
  const version = await ask(apiConfig.VERSION, { deviceOS: isIOS() ? '01' : '02' })
  if (isVersion(version)) SettingsActions.updateVersion(version)
}

function isVersion(data: unknown): data is AppVersion {
  return typeof data === 'object' && data !== null && 'version' in data && typeof data.version === 'string'
}

async function ask(path: string, query?: Query): Promise<unknown> {
  const reply = await requestJson(serviceUrl(apiConfig.BASE, path, query))
  const answered = typeof reply === 'object' && reply !== null && 'code' in reply && reply.code === '1'
  return answered && 'data' in reply ? reply.data : undefined
}
