import { useCallback, useEffect, useRef } from 'react'
import { useNavigation } from 'react-router'

/**
 * Returns a function that tells whether the user has left the page, or has started to: a page stays mounted while the next one
 * loads. For code that goes on after an `await`.
 */
export function useHasLeft(): () => boolean {
  const isLeaving = useNavigation().state !== 'idle'
  const hasLeft = useRef(false)
  useEffect(() => {
    hasLeft.current = isLeaving
    return () => {
      hasLeft.current = true
    }
  }, [isLeaving])
  return useCallback(() => hasLeft.current, [])
}
