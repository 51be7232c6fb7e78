import { isIOS } from '@core/device'
import { ButtonLink } from '@ui/ButtonLink'
import { ButtonText } from '@ui/ButtonText'
import { Carousel } from '@ui/Carousel'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { posterStyles, posterUrl } from './invitation'
import styles from './Share.module.css'
import { useText } from './text'

/** Invitations as pictures. */
export default function Share({ account }: { account: string }) {
  const text = useText()
  const [shown, setShown] = useState(0)
  const Poster = isIOS() ? FramedPoster : PlainPoster
  return (
    <Screen className={styles['posters']}>
      <Carousel
        loop
        arrows
        onSlide={setShown}
        slides={posterStyles.map(style => (
          <Poster
            key={style}
            title={`${text('webapp.account.invite.poster1')} ${style}`}
            src={posterUrl(account, style, 'show')}
          />
        ))}
      />
      {isIOS() ? (
        <ButtonText wide>{text('webapp.account.invite.toLoad2')}</ButtonText>
      ) : (
        <ButtonLink look="primary" wide href={posterUrl(account, posterStyles[shown] ?? 1, 'download')}>
          {text('webapp.account.invite.toLoad')}
        </ButtonLink>
      )}
    </Screen>
  )
}

interface PosterProps {
  title: string
  src: string
}

function PlainPoster({ title, src }: PosterProps) {
  return <img className={styles['poster']} alt={title} src={src} />
}

/** For iPhones, where the shell saves pictures only from a frame. The frame runs no scripts. */
function FramedPoster({ title, src }: PosterProps) {
  return <iframe className={styles['poster']} title={title} src={src} sandbox="" />
}
