import { useText } from '@core/i18n/useText'
import { LoadAgain } from '@ui/LoadAgain'
import { SessionStore } from '../session/SessionStore'
import { missingReason } from './missingReason'
import { requestSession } from './throughLogin'
import type { ServiceRead } from './useServiceRead'

type Read = Pick<ServiceRead<unknown>, 'outcome' | 'reload'>

/** Reads again after a tap. If the read needs a login, asks for that even if the user has declined one before. */
export function readForUser({ outcome, reload }: Read): void {
  SessionStore.decline(undefined)
  if (outcome?.kind === 'session') void requestSession()
  reload()
}

function actionOf({ outcome }: Read) {
  return outcome?.kind === 'session' ? 'app.unlock' : 'app.load_again'
}

/** Stands where a service has returned nothing, and reads again. After the end of a session that asks for the password. */
export function ReadAgain(read: Read) {
  const text = useText()
  return (
    <LoadAgain onRetry={() => readForUser(read)} action={text(actionOf(read))}>
      {missingReason(read.outcome)}
    </LoadAgain>
  )
}

/** The button of `ReadAgain`, for beside a text that says what is missing. */
export function ReadAgainButton(read: Read) {
  const text = useText()
  return (
    <button type="button" className="text-button" onClick={() => readForUser(read)}>
      {text(actionOf(read))}
    </button>
  )
}
