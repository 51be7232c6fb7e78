import { useText } from '@core/i18n/useText'
import { withTexts } from '@core/i18n/withTexts'
import GlobalSetting from '@screens/settings/GlobalSetting'
import { useLateModule } from '@ui/useLateModule'

const loadReminder = () => withTexts(import('@domain/transactions/sent/SentReminder'))

/** Takes the place of the frame until a node has new blocks. A user who has just paid must not take the payment for lost. */
export function Paused() {
  const text = useText()
  const reminder = useLateModule(loadReminder)
  return <GlobalSetting reason={text('settings.clock_error')}>{reminder && <reminder.default />}</GlobalSetting>
}
