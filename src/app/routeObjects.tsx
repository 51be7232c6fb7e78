import { Navigate, type RouteObject, useMatches } from 'react-router'
import { type Bar, type RouteRow, routes } from './routes'
import { ScreenFailed } from './ScreenFailed'
import { Unbuilt } from './Unbuilt'

const bars = new Map<string, Bar>()

function toRouteObject({ path, screen, bar, children }: RouteRow, parent: string): RouteObject {
  const id = `${parent}/${path}`
  if (bar) bars.set(id, bar)
  const shown = screen
    ? { lazy: async () => ({ Component: (await screen()).default }) }
    : !children && { Component: Unbuilt }
  if (!path) return { id, index: true, ...shown }
  return { id, path, ...shown, children: children?.map(child => toRouteObject(child, id)) ?? [] }
}

/** What the frame is drawn around, also when a screen could not be loaded or drawn. An address that no row matches leads home. */
export const screenRoutes: RouteObject[] = [
  {
    ErrorBoundary: ScreenFailed,
    children: [...routes.map(row => toRouteObject(row, '')), { path: '*', element: <Navigate to="/" replace /> }],
  },
]

/** The bar of the present address, if it has one, and the parameters that its targets need. */
export function useBar() {
  const matches = useMatches()
  const bar = matches.flatMap(({ id }) => bars.get(id) ?? []).at(-1)
  return { bar, params: matches.at(-1)?.params ?? {} }
}
