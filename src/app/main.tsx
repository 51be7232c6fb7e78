import { queryClient } from '@core/queryClient'
import { QueryClientProvider } from '@tanstack/react-query'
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

// Loads the first screen meanwhile.
const router = createHashRouter([{ path: '/', Component: Root, HydrateFallback: Starting, children: screenRoutes }])
await startUp()
createRoot(content).render(
  <StrictMode>
    <QueryClientProvider client={queryClient}>
      <RouterProvider router={router} />
    </QueryClientProvider>
  </StrictMode>,
)
