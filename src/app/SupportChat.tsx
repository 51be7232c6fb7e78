import { useText } from '@core/i18n/useText'
import { MessageCircle } from 'lucide-react'
import { useState } from 'react'
import styles from './SupportChat.module.css'

/** The provider's page stands in a frame without the rights of our origin, so that it can never reach the keys. */
export function SupportChat({ address }: { address: string }) {
  const text = useText()
  const [open, setOpen] = useState<boolean>()
  return (
    <aside className={styles['chat']}>
      {/* Once opened it stays, so that a conversation survives a look at the screen below. */}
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
