import { lazy, Suspense } from 'react'
import { PlainHtml } from './PlainHtml'

// Plain texts, which most are, need no sanitiser.
const SanitisedHtml = lazy(() =>
  import('./SanitisedHtml').then(
    module => ({ default: module.SanitisedHtml }),
    () => ({ default: PlainHtml }),
  ),
)

/**
 * Shows a text from outside, or one with formatting. A few formatting tags stay, without attributes; of all others only
 * the text.
 */
export function SafeHtml({ html }: { html: string }) {
  if (!/<[a-z/!?]|&[#a-z]/i.test(html)) return <div>{html}</div>
  return (
    <Suspense fallback={<PlainHtml html={html} />}>
      <SanitisedHtml html={html} />
    </Suspense>
  )
}
