import { nodes } from '@core/config'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { ChoiceList } from '@ui/fields/ChoiceList'
import { notifyError } from '@ui/messages/notifyError'
import { reloadPage } from '@ui/messages/reloadPage'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { flags } from './flags'

const rows = nodes.map(({ url, label, flag }) => ({
  value: url,
  label,
  picture: <img src={flags[flag]} alt="" />,
}))

/** The next start connects to the chosen node first. */
function choose(address: string) {
  try {
    SettingsActions.changeSetting({ setting: 'apiServer', value: address })
    setTimeout(reloadPage, 250)
  } catch (error) {
    notifyError(error)
  }
}

/** Choice of the chain node. */
export default function ChangeAPI() {
  // The mark tells what the app started with, until it starts again.
  const [chosen] = useState(() => SettingsStore.getState().settings.apiServer)
  return (
    <Screen flush>
      <ChoiceList rows={rows} chosen={chosen} onChoose={choose} />
    </Screen>
  )
}
