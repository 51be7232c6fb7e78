import { keyOpenings } from '@core/openings'
import { queryClient } from '@core/queryClient'
import { QueryClientProvider } from '@tanstack/react-query'
import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { createHashRouter } from 'react-router'
import { RouterProvider } from 'react-router/dom'
import '@ui/styles/index.css'
import { Root } from './Root'
import { screenRoutes } from './routeObjects'
import { ScreenFailed } from './ScreenFailed'
import { Starting } from './Starting'
import { startUp } from './startUp'

const content = document.getElementById('content')
if (!content) throw new Error('The host page has no element "content".')

function FrameFailed() {
  return (
    <div className="app">
      <ScreenFailed />
    </div>
  )
}

// The first screen loads while this looks for a node.
const started = startUp()
keyOpenings(() => router.state.location.key)
const router = createHashRouter([
  { path: '/', Component: Root, HydrateFallback: Starting, ErrorBoundary: FrameFailed, children: screenRoutes },
])
await started
createRoot(content).render(
  <StrictMode>
    <QueryClientProvider client={queryClient}>
      <RouterProvider router={router} />
    </QueryClientProvider>
  </StrictMode>,
)
