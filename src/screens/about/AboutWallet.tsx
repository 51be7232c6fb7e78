import { Article } from '@ui/Article'
import { Screen } from '@ui/Screen'
import { X } from 'lucide-react'
import { useNavigate } from 'react-router'
import styles from './AboutWallet.module.css'
import { useText } from './text'

/** What to know before registering. The page has no bar of its own. */
export default function AboutWallet() {
  const text = useText()
  const navigate = useNavigate()
  return (
    <Screen className={styles['page']}>
      <button type="button" className="icon-button" aria-label={text('app.close')} onClick={() => navigate(-1)}>
        <X className="icon" />
      </button>
      <Article
        header={<h1>{text('webapp.login.aboutWallet1')}</h1>}
        paragraphs={[text('webapp.login.aboutWallet2'), text('webapp.login.aboutWallet3')]}
      />
    </Screen>
  )
}
