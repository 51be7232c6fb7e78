import { pageStates } from '@core/wayBack'
import { useCallback, useEffect, useRef } from 'react'
import { type NavigateOptions, useNavigate, useNavigation } from 'react-router'
import { usePageSignal } from './usePageSignal'

/**
 * Returns a function that opens `path` after `ms`, at once if that is 0. It does nothing if the user has started another navigation by
 * then. The function returns one that cancels it.
 * Default `state`: that of the page's last opening, which says where its way back leads.
 */
export function useDelayedNavigation(): (path: string, ms: number, options?: NavigateOptions) => () => void {
  const navigate = useNavigate()
  const isLeaving = useNavigation().state !== 'idle'
  const signal = usePageSignal()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => {
    if (isLeaving) clearTimeout(timer.current)
    return () => clearTimeout(timer.current)
  }, [isLeaving])
  return useCallback(
    (path, ms, options) => {
      const go = () => void navigate(path, { state: pageStates.get(path), ...options })
      if (!signal.aborted) {
        // Not by a timer: the page would render once more before it goes.
        if (ms === 0) go()
        else timer.current = setTimeout(go, ms)
      }
      return () => clearTimeout(timer.current)
    },
    [navigate, signal],
  )
}
