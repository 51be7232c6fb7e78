import { useEffect, useState } from 'react'
import { useNavigation } from 'react-router'

/** Most screens load faster. A loading state for them would only flicker. */
const TIMEOUT_MS = 300

/** Whether the next screen has been loading for longer than `TIMEOUT_MS`. */
export function useIsComing(): boolean {
  const isLoading = useNavigation().state === 'loading'
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!isLoading) return
    const timer = setTimeout(() => setLate(true), TIMEOUT_MS)
    return () => {
      clearTimeout(timer)
      setLate(false)
    }
  }, [isLoading])
  return isLoading && isLate
}
