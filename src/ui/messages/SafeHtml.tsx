import { lazy, Suspense } from 'react'
import { Digits } from '../Digits'
import { PlainHtml } from './PlainHtml'

// Plain texts, which most are, need no sanitiser.
const SanitisedHtml = lazy(() =>
  import('./SanitisedHtml').then(
    module => ({ default: module.SanitisedHtml }),
    () => ({ default: PlainHtml }),
  ),
)

interface SafeHtmlProps {
  html: string
  /** Its numbers are amounts, whose digits stand in groups. */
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
