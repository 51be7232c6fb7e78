import { useText } from '@core/i18n/useText'
import { LoadingMark } from './LoadingMark'

/** Loading state of a part of a page, in a line of text. */
export function TextLoading() {
  const text = useText()
  return (
    <span className="text-loading" role="img" aria-label={text('app.loading')}>
      <LoadingMark />
    </span>
  )
}
