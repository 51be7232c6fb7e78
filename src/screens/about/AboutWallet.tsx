import { Article } from '@ui/Article'
import { Screen } from '@ui/Screen'
import { useGoBack } from '@ui/useGoBack'
import { X } from 'lucide-react'
import styles from './AboutWallet.module.css'
import { useText } from './text'

/** What to know before registering. The page has no bar of its own. */
export default function AboutWallet() {
  const text = useText()
  const goBack = useGoBack()
  return (
    <Screen className={styles['page']}>
      <button type="button" className="icon-button" aria-label={text('app.close')} onClick={goBack}>
        <X className="icon" />
      </button>
      <Article
        header={<h1>{text('webapp.login.aboutWallet1')}</h1>}
        paragraphs={[text('webapp.login.aboutWallet2'), text('webapp.login.aboutWallet3')]}
      />
    </Screen>
  )
}
