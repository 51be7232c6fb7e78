import { useCallback, useEffect, useRef } from 'react'
import { type NavigateOptions, useNavigate, useNavigation } from 'react-router'

/**
 * Returns a function that opens `path` after `ms`, unless the user has started another navigation by then. A timeout alone is
 * not enough: a page stays mounted while the next one loads. That function returns another one, which cancels it.
 */
export function useDelayedNavigation(): (path: string, ms: number, options?: NavigateOptions) => () => void {
  const navigate = useNavigate()
  const isLeaving = useNavigation().state !== 'idle'
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const isOver = useRef(false)
  useEffect(() => {
    isOver.current = isLeaving
    if (isLeaving) clearTimeout(timer.current)
    return () => {
      isOver.current = true
      clearTimeout(timer.current)
    }
  }, [isLeaving])
  return useCallback(
    (path, ms, options) => {
      if (!isOver.current) timer.current = setTimeout(() => navigate(path, options), ms)
      return () => clearTimeout(timer.current)
    },
    [navigate],
  )
}
