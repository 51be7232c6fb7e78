import { Loading } from '@ui/Loading'
import type { RouteObject } from 'react-router'
import { Root } from './Root'

export const routes: RouteObject[] = [
  {
    path: '/',
    Component: Root,
    HydrateFallback: Loading,
    children: [{ index: true, lazy: async () => ({ Component: (await import('./FirstScreen')).FirstScreen }) }],
  },
]
