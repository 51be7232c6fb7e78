import { reports } from '@core/i18n/texts/reports'
import { textsOf } from '@core/i18n/textsOf'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Article } from '@ui/Article'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { Link, useParams } from 'react-router'
import { articleOf, paragraphsOf } from './article'
import styles from './Broadcast.module.css'
import { neighbours } from './neighbours'
import { announcements } from './services'
import { usePublicRead } from './usePublicRead'

const { useText } = textsOf(reports)

/** An announcement, with links to those before and after it. */
export default function Broadcast() {
  const text = useText()
  const { amid = '', index = '' } = useParams()
  const { data: list = [] } = usePublicRead(announcements)
  const { previous, next } = neighbours(list, index)
  const links = [
    { label: text('webapp.home.broadcasts.previous'), target: previous },
    { label: text('webapp.home.broadcasts.next'), target: next },
  ]
  return (
    // Another announcement begins at its top.
    <Screen key={amid}>
      <Announcement id={amid} />
      <nav className={styles['neighbours']}>
        {links.map(
          ({ label, target }) =>
            target && (
              <Link key={label} to={`/home/broadcast/${encodeURIComponent(target.id)}/${target.place}`}>
                <span>{label}</span>
                {target.title}
              </Link>
            ),
        )}
      </nav>
    </Screen>
  )
}

function Announcement({ id }: { id: string }) {
  const text = useText()
  const { data, outcome, loading, reload } = usePublicRead(articleOf(id))
  if (loading) return <Loading />
  if (data === null) return <Empty />
  if (!data) return <ReadAgain outcome={outcome} reload={reload} />
  return (
    <Article
      paragraphs={paragraphsOf(data.description)}
      header={
        <header className={styles['source']}>
          <h2>{text('zorbHome.officialAnnounce')}</h2>
          <time>{data.publishDate}</time>
        </header>
      }
    />
  )
}
