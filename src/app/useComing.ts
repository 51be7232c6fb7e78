import { useEffect, useState } from 'react'
import { type Location, useNavigation } from 'react-router'

/** Most screens load faster. A loading state for them would only flicker. */
const TIMEOUT_MS = 300

/** Returns the location whose screen has been loading for longer than `TIMEOUT_MS`, if any. */
export function useComing(): Location | undefined {
  const { location } = useNavigation()
  const isLoading = location !== undefined
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!isLoading) return
    const timer = setTimeout(() => setLate(true), TIMEOUT_MS)
    return () => {
      clearTimeout(timer)
      setLate(false)
    }
  }, [isLoading])
  return isLate ? location : undefined
}
