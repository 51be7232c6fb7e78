import { nodes } from '@core/config'
import { text } from '@core/i18n/text'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { BlockchainStore, type Phase } from './BlockchainStore'

/** The problem whose notice is on the screen. */
let shown: Phase | undefined

/**
 * Says what keeps the app from reading new data, until that has changed. Not called when the phase changes: while the app starts,
 * nothing can show a notice yet.
 */
export function showProblem(): void {
  const { phase } = BlockchainStore.getState()
  if (phase === shown || (phase !== 'offline' && phase !== 'stale')) return
  shown = phase
  const message =
    phase === 'stale' ? text('settings.clock_error') : text('settings.connection_error', { url: nodeName() })
  NotificationActions.error({ message, until: endOf(phase) })
}

/** Settles when a search for a node has ended in another phase. */
function endOf(problem: Phase): Promise<void> {
  return new Promise(resolve => {
    const stop = BlockchainStore.listen(() => {
      const { phase } = BlockchainStore.getState()
      if (phase === 'connecting' || phase === problem) return
      stop()
      shown = undefined
      resolve()
    })
  })
}

/** Returns the name of the chosen node in the lists of nodes. */
function nodeName(): string {
  const { settings, defaults } = SettingsStore.getState()
  const node = [settings.apiServer, settings.activeNode].flatMap(chosen =>
    defaults.apiServer.filter(({ url }) => url === chosen),
  )[0]
  return node?.text ?? nodes.find(({ url }) => url === settings.apiServer)?.label ?? settings.apiServer
}
