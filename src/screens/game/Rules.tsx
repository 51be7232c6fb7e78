import { gameRules } from '@core/i18n/texts/gameRules'
import { textsOf } from '@core/i18n/textsOf'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import styles from './Rules.module.css'

const { markup, useText } = textsOf(gameRules)

/** How the game is played. */
export default function Rules() {
  const text = useText()
  const per = '%'
  return (
    <Screen className={styles['rules']}>
      <h2 className="heading">{text('webapp.game.rule.t1')}</h2>
      <SafeHtml html={markup('webapp.game.rule.p0')} />
      <h2 className="heading">{text('webapp.game.rule.t2')}</h2>
      <SafeHtml html={markup('webapp.game.rule.p1')} />
      <SafeHtml html={markup('webapp.game.rule.p2')} />
      <SafeHtml html={markup('webapp.game.rule.p3')} />
      <SafeHtml html={markup('webapp.game.rule.p4', { per })} />
      <h2 className="heading">{text('webapp.game.rule.t3')}</h2>
      <SafeHtml html={markup('webapp.game.rule.p5', { per }) + markup('webapp.game.rule.p6', { per })} />
    </Screen>
  )
}
