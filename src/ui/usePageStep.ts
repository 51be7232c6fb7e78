import { pageStates, wayBackTo } from '@core/wayBack'
import { useEffect } from 'react'
import { useLocation, useNavigate, useResolvedPath } from 'react-router'
import { useDelayedNavigation } from './useDelayedNavigation'

/**
 * A step of a page, at the address `path` below that of the page, which stays mounted. So every way back leads from the step to
 * the page, and loses nothing that was typed. The page's route needs a child with this path. While the step is not `isReady`, as
 * after a reload, its address leads to the page.
 */
export function usePageStep(path: string, isReady: boolean) {
  const navigate = useNavigate()
  const navigateLater = useDelayedNavigation()
  const { pathname, search } = useLocation()
  const { pathname: page } = useResolvedPath('.')
  const isThere = pathname === `${page}/${path}`
  useEffect(() => {
    if (isThere && !isReady) navigate(page + search, { replace: true, state: pageStates.get(page) })
  }, [isThere, isReady, page, search, navigate])
  return {
    isOpen: isThere && isReady,
    /** Does nothing once the user has left the page. */
    open: () => void navigateLater(`${page}/${path}${search}`, 0, { state: wayBackTo(page + search) }),
    /** The page is always the previous entry in the history. */
    leave: () => navigate(-1),
  }
}
