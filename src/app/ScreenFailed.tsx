import { LoadAgain } from '@ui/LoadAgain'
import { Screen } from '@ui/Screen'

/** Stands where something could not be loaded or drawn. */
export function ScreenFailed() {
  return (
    <Screen>
      <LoadAgain onRetry={() => location.reload()} />
    </Screen>
  )
}
