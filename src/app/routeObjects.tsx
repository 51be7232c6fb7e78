import { withTexts } from '@core/i18n/withTexts'
import { readAhead } from '@domain/accounts/readAhead'
import { AccountStore } from '@domain/user/AccountStore'
import type { ComponentType } from 'react'
import { type Location, matchRoutes, Navigate, type RouteObject, useLocation, useMatches } from 'react-router'
import { requireAccount } from './requireAccount'
import { type RouteRow, routes } from './routes'
import { ScreenFailed } from './ScreenFailed'

/** Returns the function that loads a row's screen, if it has one. */
function loaderOf(row: RouteRow): (() => Promise<ComponentType>) | undefined {
  if (row.needsAccount) {
    const { screen, needsAccount } = row
    const { returnTo } = needsAccount === true ? {} : needsAccount
    return async () => {
      const loading = withTexts(screen())
      const { currentAccount } = AccountStore.getState()
      if (currentAccount) void readAhead(currentAccount)
      return requireAccount((await loading).default, returnTo)
    }
  }
  const { screen } = row
  return screen && (async () => (await withTexts(screen())).default)
}

/** A row without a screen is an address of its parent's screen. */
function toRouteObject(row: RouteRow): RouteObject {
  const { path, children } = row
  const load = loaderOf(row)
  const shown = load ? { lazy: async () => ({ Component: await load() }) } : !children && { element: null }
  if (!path) return { index: true, handle: row, ...shown }
  return { path, handle: row, ...shown, children: children?.map(toRouteObject) ?? [] }
}

/** What the frame is drawn around, also when a screen could not be loaded or drawn. An address that no row matches leads home. */
export const screenRoutes: RouteObject[] = [
  {
    ErrorBoundary: ScreenFailed,
    children: [...routes.map(toRouteObject), { path: '*', element: <Navigate to="/" replace /> }],
  },
]

function isRow(handle: unknown): handle is RouteRow {
  return typeof handle === 'object' && handle !== null && 'path' in handle
}

export type Page = ReturnType<typeof usePage>

/**
 * Returns what the rows of the current address say, or those of `coming`, whose screen is still loading. A row without a bar or ground
 * has that of its parent.
 */
export function usePage(coming: Location | undefined) {
  const current = useLocation()
  // The router has compared the current address with all routes already. That takes as long as rendering a small screen.
  const shown = useMatches()
  const matches = coming ? matchesAt(coming) : shown
  const rows = matches.flatMap(({ handle }) => (isRow(handle) ? [handle] : []))
  return {
    location: coming ?? current,
    bar: rows.flatMap(({ bar }) => bar ?? []).at(-1),
    ground: rows.flatMap(({ ground }) => ground ?? []).at(-1),
    params: matches.at(-1)?.params ?? {},
  }
}

function matchesAt(location: Location) {
  return (matchRoutes(screenRoutes, location) ?? []).map(({ route: { handle }, params }) => ({ handle, params }))
}
