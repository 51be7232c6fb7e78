import { useText } from '@core/i18n/useText'
import { useIsInShell } from '@core/shell/useIsInShell'
import { isStepBack, pageStates, wayBackOf } from '@core/wayBack'
import { ChevronLeft } from 'lucide-react'
import { useEffect } from 'react'
import { generatePath, Link, useNavigate } from 'react-router'
import { marketTitle } from './marketTitle'
import type { Page } from './routeObjects'

/** The title of a page between its way back and a way on. */
export function NavigationBar({ location, bar, params, isComing }: Page & { isComing: boolean }) {
  const text = useText()
  const navigate = useNavigate()
  const isInShell = useIsInShell()
  const { pathname, state } = location
  useEffect(() => {
    pageStates.set(pathname, state)
  }, [pathname, state])
  if (!bar || (bar.browserOnly && isInShell)) return null

  const { title, back, right } = bar
  const previous = wayBackOf(state) ?? (back && generatePath(back, params))
  return (
    // New elements for each page: the way back would keep the focus.
    <header key={pathname} className="navigation-bar property-header" data-ground="ink">
      {previous ? (
        <Link
          className="icon-button flex-2 head-nav-left click-interact"
          to={previous}
          state={pageStates.get(previous)}
          onClick={event => {
            // While the page is still loading, the history is on the previous one: the link then leads there.
            if (!isStepBack(state) || isComing) return
            event.preventDefault()
            navigate(-1)
          }}
          aria-label={text('app.back')}
        >
          <ChevronLeft className="icon" />
        </Link>
      ) : (
        <button
          type="button"
          className="icon-button flex-2 head-nav-left click-interact"
          aria-label={text('app.back')}
          onClick={() => navigate(-1)}
        />
      )}
      {title && (
        <h1 className="words flex-6 head-nav-title">
          {title === 'market' ? marketTitle(params['marketID'] ?? '') : text(title)}
        </h1>
      )}
      {right && (
        <Link className="text-button flex-2 head-nav-right click-interact" to={generatePath(right.to, params)}>
          {text(right.label)}
        </Link>
      )}
    </header>
  )
}
