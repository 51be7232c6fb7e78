import DOMPurify from 'dompurify'
import styles from './SanitisedHtml.module.css'

const rules = {
  ALLOWED_TAGS: ['b', 'strong', 'i', 'em', 'u', 'br', 'p', 'div', 'h1', 'h2', 'h3', 'h4', 'ul', 'ol', 'li', '#text'],
  ALLOWED_ATTR: [],
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
}

export function SanitisedHtml({ html }: { html: string }) {
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the one place for it
  return <div className={styles['markup']} dangerouslySetInnerHTML={{ __html: DOMPurify.sanitize(html, rules) }} />
}
