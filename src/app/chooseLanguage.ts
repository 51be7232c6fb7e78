import { apiConfig } from '@core/config'
import { requestJson, serviceUrl } from '@core/http'
import { IntlActions } from '@core/i18n/IntlActions'
import { isLocale } from '@core/i18n/locales'
import { storage } from '@core/storage'

/** The user's choice, else the services' default, else Chinese. Only the choice is waited for; without its texts the app starts in Chinese. */
export async function chooseLanguage(): Promise<void> {
  const { locale } = storage.get<{ locale?: unknown }>('settings_v3', {})
  if (isLocale(locale)) await IntlActions.switchLocale(locale).catch(console.warn)
  else void followServices().catch(console.warn)
}

async function followServices(): Promise<void> {
  const reply = await requestJson(serviceUrl(apiConfig.BASE, apiConfig.defaultLanguage))
  if (typeof reply !== 'object' || reply === null || !('code' in reply) || !('data' in reply)) return
  if (reply.code === '1' && isLocale(reply.data)) await IntlActions.suggestLocale(reply.data)
}
