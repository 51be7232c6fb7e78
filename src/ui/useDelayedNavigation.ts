import { pageStates } from '@core/wayBack'
import { useCallback, useEffect, useRef } from 'react'
import { type NavigateOptions, useNavigate, useNavigation } from 'react-router'

/**
 * Returns a function that opens `path` after `ms`, at once if that is 0. It does nothing if the user has started another navigation by
 * then. A timeout alone is not enough: a page stays mounted while the next one loads. The function returns one that cancels it.
 * Default `state`: that of the page's last opening, which says where its way back leads.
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
      const go = () => void navigate(path, { state: pageStates.get(path), ...options })
      if (!isOver.current) {
        // Not by a timer: the page would render once more before it goes.
        if (ms === 0) go()
        else timer.current = setTimeout(go, ms)
      }
      return () => clearTimeout(timer.current)
    },
    [navigate],
  )
}
