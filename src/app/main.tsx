import { ReleaseStore } from '@core/missingFiles'
import { keyOpenings } from '@core/openings'
import { queryClient } from '@core/queryClient'
import { QueryClientProvider } from '@tanstack/react-query'
import { LoadAgain } from '@ui/LoadAgain'
import { reloadPage } from '@ui/messages/reloadPage'
import { Screen } from '@ui/Screen'
import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { createHashRouter } from 'react-router'
import { RouterProvider } from 'react-router/dom'
import '@ui/styles/index.css'
import { Root } from './Root'
import { screenRoutes } from './routeObjects'
import { Starting } from './Starting'
import { startUp } from './startUp'

const content = document.getElementById('content')
if (!content) throw new Error('The host page has no element "content".')

function FrameFailed() {
  return (
    <div className="app">
      <Screen>
        <LoadAgain onRetry={reloadPage} />
      </Screen>
    </div>
  )
}

// The bundler reports every `import()` that fails.
addEventListener('vite:preloadError', ReleaseStore.ask)
// The first screen loads while this looks for a node.
const started = startUp()
keyOpenings(() => router.state.location.key)
const router = createHashRouter([
  { path: '/', Component: Root, HydrateFallback: Starting, ErrorBoundary: FrameFailed, children: screenRoutes },
])
await started
// Without its style the app cannot be read. WebKit starts it before the style has come; if none comes, `notStarted.js` says so.
while (!getComputedStyle(content).getPropertyValue('--text')) await new Promise(resolve => setTimeout(resolve, 50))
createRoot(content).render(
  <StrictMode>
    <QueryClientProvider client={queryClient}>
      <RouterProvider router={router} />
    </QueryClientProvider>
  </StrictMode>,
)
