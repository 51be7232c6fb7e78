import { useText } from '@core/i18n/useText'
import { LoadAgain } from '@ui/LoadAgain'
import { missingReason } from './missingReason'
import type { ServiceRead } from './useServiceRead'

/** Stands where a service has returned nothing, and reads again. After the end of a session that asks for the password. */
export function ReadAgain({ outcome, reload }: Pick<ServiceRead<unknown>, 'outcome' | 'reload'>) {
  const text = useText()
  return (
    <LoadAgain onRetry={reload} action={text(outcome?.kind === 'session' ? 'app.unlock' : 'app.load_again')}>
      {missingReason(outcome)}
    </LoadAgain>
  )
}
