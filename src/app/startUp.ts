import { IntlActions } from '@core/i18n/IntlActions'
import { BlockchainStore } from '@domain/node/BlockchainStore'
import { willTransitionTo } from '@domain/node/connection'
import { askServices } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'

/** Settles when there is something to show: the app has looked for a node, and speaks the user's language if it can. */
export async function startUp(): Promise<void> {
  askServices()
  void willTransitionTo()
  await Promise.all([searchEnds(), speakChosenLanguage()])
}

/** Settles when a node is found, or none answers. */
function searchEnds(): Promise<void> {
  return new Promise(resolve => {
    const stop = BlockchainStore.listen(({ phase }) => {
      if (phase === 'connecting') return
      stop()
      resolve()
    })
  })
}

async function speakChosenLanguage(): Promise<void> {
  const { locale } = SettingsStore.getState().settings
  if (locale) await IntlActions.resumeLocale(locale)
}
