import { pageStates, stepBackTo } from '@core/wayBack'
import { useEffect } from 'react'
import { useLocation, useNavigate, useResolvedPath } from 'react-router'
import { usePageSignal } from './usePageSignal'

/**
 * A step of a page, at the address `path` below that of the page, which stays mounted. So every way back leads from the step to
 * the page, and loses nothing that was typed. The page's route needs a child with this path. While the step is not `isReady`, as
 * after a reload, its address leads to the page.
 */
export function usePageStep(path: string, isReady: boolean) {
  const navigate = useNavigate()
  const signal = usePageSignal()
  const { pathname, search } = useLocation()
  const { pathname: page } = useResolvedPath('.')
  const isThere = pathname === `${page}/${path}`
  useEffect(() => {
    if (isThere && !isReady) navigate(page + search, { replace: true, state: pageStates.get(page) })
  }, [isThere, isReady, page, search, navigate])
  /** Returns false, and does nothing, once the user has left the page. */
  const unlessLeft = (go: () => void) => () => {
    if (signal.aborted) return false
    go()
    return true
  }
  return {
    isOpen: isThere && isReady,
    open: unlessLeft(() => {
      // At once: a second tap would add another entry to the history.
      void navigate(`${page}/${path}${search}`, { state: stepBackTo(page + search), flushSync: true })
    }),
    /** The page is always the previous entry in the history. */
    leave: unlessLeft(() => void navigate(-1)),
  }
}
