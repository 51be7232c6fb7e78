import { plainText } from '@core/i18n/plainText'

export function PlainHtml({ html }: { html: string }) {
  return <div style={{ whiteSpace: 'pre-line' }}>{plainText(html)}</div>
}
