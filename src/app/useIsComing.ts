import { useEffect, useState } from 'react'
import { useNavigation } from 'react-router'

/** Most screens come at once: the old one stays so long, and nothing flickers. */
const TIMEOUT_MS = 300

/** Whether the user waits for a screen that is still being loaded. */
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
