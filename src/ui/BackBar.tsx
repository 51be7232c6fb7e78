import { useText } from '@core/i18n/useText'
import { ChevronLeft } from 'lucide-react'
import { useGoBack } from './useGoBack'

/** The bar of a page that has none in the table of routes: its title, and the way to the previous page. */
export function BackBar({ title }: { title: string }) {
  const text = useText()
  const goBack = useGoBack()
  return (
    <header className="navigation-bar" data-ground="ink">
      <button type="button" className="icon-button" aria-label={text('app.back')} onClick={goBack}>
        <ChevronLeft className="icon" />
      </button>
      <h1>{title}</h1>
    </header>
  )
}
