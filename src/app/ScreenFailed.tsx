import { ReleaseStore } from '@core/missingFiles'
import { useStore } from '@core/useStore'
import { LoadAgain } from '@ui/LoadAgain'
import { reloadPage } from '@ui/messages/reloadPage'
import { Screen } from '@ui/Screen'

/** Takes the place of a screen that could not be loaded or rendered. */
export function ScreenFailed() {
  const isOffered = useStore(ReleaseStore, state => state.reason !== undefined)
  return <Screen>{!isOffered && <LoadAgain onRetry={reloadPage} />}</Screen>
}
