import { lazy, Suspense } from 'react'
import { Digits } from '../Digits'
import { PlainHtml } from './PlainHtml'

// A function of its own: the bundler would take a handler beside `import()` for a part of it, and not call that for a lost style file.
const load = () => import('./SanitisedHtml')

// Plain texts, which most are, need no sanitiser.
const SanitisedHtml = lazy(() =>
  load().then(
    module => ({ default: module.SanitisedHtml }),
    () => ({ default: PlainHtml }),
  ),
)

interface SafeHtmlProps {
  html: string
  /** Groups the digits of the numbers, which are amounts. */
  hasAmounts?: boolean
}

/**
 * Shows a text from outside, or one with formatting. A few formatting tags stay, without attributes; of all others only
 * the text.
 */
export function SafeHtml({ html, hasAmounts = false }: SafeHtmlProps) {
  if (!/<[a-z/!?]|&[#a-z]/i.test(html)) return <div>{hasAmounts ? <Digits>{html}</Digits> : html}</div>
  return (
    <Suspense fallback={<PlainHtml html={html} />}>
      <SanitisedHtml html={html} hasAmounts={hasAmounts} />
    </Suspense>
  )
}
