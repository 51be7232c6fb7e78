import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import styles from './DigInfo.module.css'
import { markup, useText } from './text'

const lines = [
  { heading: 'webapp.home.digInfo.digInfo2', paragraph: 'webapp.home.digInfo.digInfo3', picture: [' 11', '141', '11'] },
  {
    heading: 'webapp.home.digInfo.digInfo4',
    paragraph: 'webapp.home.digInfo.digInfo5',
    picture: ['  4', ' 34', '234'],
  },
  { heading: 'webapp.home.digInfo.digInfo6', paragraph: 'webapp.home.digInfo.digInfo7', picture: ['4', '33', '222'] },
] as const

/** How mining works. */
export default function DigInfo() {
  const text = useText()
  return (
    <Screen className={styles['page']}>
      {lines.map(({ heading, paragraph, picture }) => (
        <section key={heading}>
          <TilePicture rows={picture} />
          <div>
            <h2 className="heading">{text(heading)}</h2>
            <p>{text(paragraph)}</p>
          </div>
        </section>
      ))}
      <aside>
        <SafeHtml html={markup('webapp.home.digInfo.detail1')} />
      </aside>
    </Screen>
  )
}
