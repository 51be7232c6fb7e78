import type { PlainKey } from '@core/i18n/keys'
import { useText } from '@core/i18n/useText'
import { ChartCandlestick, House, type LucideIcon, TrendingUp, UserRound, Wallet } from 'lucide-react'
import { Link } from 'react-router'
import styles from './FooterBar.module.css'

const tabs: readonly { title: PlainKey; path: string; icon: LucideIcon }[] = [
  { title: 'webapp.navigation.home', path: '/home', icon: House },
  { title: 'webapp.navigation.trade', path: '/exchanging', icon: ChartCandlestick },
  { title: 'webapp.navigation.investment', path: '/game', icon: TrendingUp },
  { title: 'webapp.navigation.wallet', path: '/account/recDraw', icon: Wallet },
  { title: 'webapp.navigation.mine', path: '/account', icon: UserRound },
]

/** The five main screens, and nothing on any other. */
export function FooterBar({ pathname }: { pathname: string }) {
  const text = useText()
  const current = pathname === '/' ? '/home' : pathname
  if (!tabs.some(({ path }) => path === current)) return null
  return (
    <nav className={`footer-navigation foot-wrap ${styles['tabs']}`}>
      {tabs.map(({ title, path, icon: Icon }) => (
        <Link
          key={path}
          to={path}
          className={path === current ? 'active' : undefined}
          aria-current={path === current ? 'page' : undefined}
        >
          <Icon className="icon" />
          {text(title)}
        </Link>
      ))}
    </nav>
  )
}
