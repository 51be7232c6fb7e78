import DOMPurify from 'dompurify'
import digits from '../Digits.module.css'
import { digitGroups } from '../digitGroups'
import styles from './SanitisedHtml.module.css'

const rules = {
  ALLOWED_TAGS: ['b', 'strong', 'i', 'em', 'u', 'br', 'p', 'div', 'h1', 'h2', 'h3', 'h4', 'ul', 'ol', 'li', '#text'],
  ALLOWED_ATTR: [],
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
}

export function SanitisedHtml({ html, hasAmounts }: { html: string; hasAmounts: boolean }) {
  const safe = DOMPurify.sanitize(html, rules)
  return (
    <div
      className={styles['markup']}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the one place for it
      dangerouslySetInnerHTML={{ __html: hasAmounts ? withGroups(safe) : safe }}
    />
  )
}

/** No tag contains a group of digits, because none has attributes. */
function withGroups(safe: string): string {
  const [first = '', ...rest] = digitGroups(safe)
  return (
    first + rest.map(text => `<span class="${digits['group']}">${text.slice(0, 3)}</span>${text.slice(3)}`).join('')
  )
}
