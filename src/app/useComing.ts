import { useIsLasting } from '@ui/useIsLasting'
import { type Location, useNavigation } from 'react-router'

/** Most screens load faster. A loading state for them would only flicker. */
const TIMEOUT_MS = 300

/** Returns the location whose screen has been loading for longer than `TIMEOUT_MS`, if any. */
export function useComing(): Location | undefined {
  const { location } = useNavigation()
  return useIsLasting(location !== undefined, TIMEOUT_MS) ? location : undefined
}
