import { useText } from '@core/i18n/useText'
import { MessageCircle } from 'lucide-react'
import { useState } from 'react'
import styles from './SupportChat.module.css'

/** The provider's page in a frame with an origin of its own, from which it cannot read the keys. */
export function SupportChat({ address }: { address: string }) {
  const text = useText()
  const [open, setOpen] = useState<boolean>()
  return (
    <aside className={styles['chat']}>
      {/* Stays mounted after the first opening, which keeps the conversation. */}
      {open !== undefined && (
        <iframe
          hidden={!open}
          src={address}
          title={text('app.support_chat')}
          sandbox="allow-scripts allow-forms allow-popups"
        />
      )}
      <button
        type="button"
        className="icon-button"
        aria-label={text('app.support_chat')}
        aria-expanded={open === true}
        onClick={() => setOpen(!open)}
      >
        <MessageCircle className="icon" />
      </button>
    </aside>
  )
}
