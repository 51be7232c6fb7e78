import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { createHashRouter } from 'react-router'
import { RouterProvider } from 'react-router/dom'
import '@ui/styles/index.css'
import { chooseLanguage } from './chooseLanguage'
import { routes } from './routes'

const content = document.getElementById('content')
if (!content) throw new Error('The host page has no element "content".')

await chooseLanguage()
createRoot(content).render(
  <StrictMode>
    <RouterProvider router={createHashRouter(routes)} />
  </StrictMode>,
)
