import { LoadAgain } from '@ui/LoadAgain'
import { Screen } from '@ui/Screen'

/** Takes the place of a screen that could not be loaded or rendered. */
export function ScreenFailed() {
  return (
    <Screen>
      <LoadAgain onRetry={() => location.reload()} />
    </Screen>
  )
}
