import { useText } from '@core/i18n/useText'
import { LoadAgain } from '@ui/LoadAgain'
import { SessionStore } from '../session/SessionStore'
import { missingReason } from './missingReason'
import type { ServiceRead } from './useServiceRead'

/** Reads again after a tap. If the read needs a login, it asks for that even if the user has declined one before. */
export function readForUser(reload: () => void): void {
  SessionStore.decline(undefined)
  reload()
}

/** Stands where a service has returned nothing, and reads again. After the end of a session that asks for the password. */
export function ReadAgain({ outcome, reload }: Pick<ServiceRead<unknown>, 'outcome' | 'reload'>) {
  const text = useText()
  return (
    <LoadAgain
      onRetry={() => readForUser(reload)}
      action={text(outcome?.kind === 'session' ? 'app.unlock' : 'app.load_again')}
    >
      {missingReason(outcome)}
    </LoadAgain>
  )
}
