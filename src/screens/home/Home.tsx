import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { AccountStore } from '@domain/user/AccountStore'
import { ButtonLink } from '@ui/ButtonLink'
import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import { ChartCandlestick, Megaphone, Monitor, Pickaxe, Zap } from 'lucide-react'
import { Link } from 'react-router'
import { Earnings } from './Earnings'
import styles from './Home.module.css'
import { announcements } from './services'
import { Ticker } from './Ticker'
import { markup, useText } from './text'
import { UpAndDown } from './UpAndDown'
import { usePublicRead } from './usePublicRead'

/** The landing page: what the platform earns, what is new, and the links to its products. */
export default function Home() {
  const text = useText()
  const isLoggedIn = useStore(AccountStore, state => state.currentAccount !== undefined)
  const { data: news = [] } = usePublicRead(announcements)
  const afterLogin = (path: string) => (isLoggedIn ? path : '/accountLogin')
  return (
    <Screen flush className={styles['home']}>
      <Head tiled>
        <h1 className={styles['brand']}>
          <Logo />
          {'Zorb Tessel'}
        </h1>
        <Earnings />
      </Head>
      <div className={styles['news']}>
        <Megaphone className="icon" />
        <Ticker>
          {news.map(({ id, title }, index) => (
            <li key={id}>
              <Link to={`/home/broadcast/${encodeURIComponent(id)}/${index}`}>{title}</Link>
            </li>
          ))}
        </Ticker>
      </div>
      <div className={styles['entries']}>
        <Link className={styles['game']} to="/game" state={wayBackTo('/home')}>
          <h2 className="heading">{text('webapp.home.gameArea')}</h2>
          <p>{text('webapp.home.guess')}</p>
          <p>
            <Zap className="icon" />
            {text('webapp.home.scramble')}
          </p>
          <UpAndDown />
        </Link>
        <div className={styles['trade']}>
          <p>
            <ChartCandlestick className="icon icon-disc" />
            <Monitor className="icon icon-disc" />
          </p>
          <ButtonLink wide to="/framelayout">
            {text('webapp.home.directEnter')}
          </ButtonLink>
        </div>
        <div className={styles['mining']}>
          <Pickaxe className="icon" />
          <h2 className="heading">{text('webapp.home.miningEarn')}</h2>
          <p>{text('webapp.home.getMiningEarn')}</p>
          <div>
            <Link className="text-button" to={afterLogin('/exchanging')}>
              {text('webapp.home.clickGoMining')}
            </Link>
            <Link className="text-button" to="/home/digInfo">
              {text('webapp.home.miningTips')}
            </Link>
          </div>
        </div>
        <div className={styles['fund']}>
          <SafeHtml html={markup('webapp.home.manageMoneyIsMining')} />
          <ButtonLink look="primary" to={afterLogin('/home/novice')}>
            {text('webapp.home.newcomer')}
          </ButtonLink>
          <TilePicture rows={['     4', '    44', '   344', '  23444', '2222334']} />
        </div>
      </div>
    </Screen>
  )
}
