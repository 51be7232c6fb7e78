import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { AccountStore } from '@domain/user/AccountStore'
import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { Screen } from '@ui/Screen'
import { XNFullButton } from '@ui/XNFullButton'
import { Badge, BadgeCheck } from 'lucide-react'
import { Link, useNavigate } from 'react-router'
import styles from './Account.module.css'
import { isFullyCertified } from './isFullyCertified'
import { menu } from './menu'
import { useText } from './text'

const toLogin = { to: '/accountLogin', state: '/account' }

/** The account centre: who is logged in, and the links to the account's pages and products. */
export default function Account() {
  const text = useText()
  const navigate = useNavigate()
  const account = useStore(AccountStore, state => state.currentAccount)
  return (
    <Screen flush>
      <Head className={styles['whose']}>
        <div className={styles['who']}>
          <span className={styles['avatar']}>
            <Logo />
          </span>
          <div>
            <h1>
              {account ? (
                <Link className={`text-button ${styles['name']}`} to="/accountInfo">
                  {account}
                </Link>
              ) : (
                <Link className="text-button" {...toLogin}>
                  {text('webapp.login.click')}
                </Link>
              )}
            </h1>
            <p>{text('webapp.account.slogan')}</p>
          </div>
        </div>
        <CertificationBadge />
      </Head>
      {menu.map(group => (
        <ul key={group[0].to} className="menu-list">
          {group.map(({ label, to, Icon, isPublic }) => (
            <XNFullButton
              key={to}
              label={text(label)}
              icon={<Icon className="icon" />}
              onClick={() =>
                account || isPublic
                  ? navigate(to, { state: wayBackTo('/account') })
                  : navigate(toLogin.to, { state: toLogin.state })
              }
            />
          ))}
        </ul>
      ))}
    </Screen>
  )
}

/** Shows whether the user is certified; an icon alone until that is known. */
function CertificationBadge() {
  const text = useText()
  const { currentAccount, token } = useStore(AccountStore, state => state)
  const { data } = useBtsAccountInfo({ enabled: Boolean(currentAccount && token) })
  const certified = currentAccount ? data && isFullyCertified(data) : false
  return (
    <Link
      className={`status ${certified ? 'good' : ''}`}
      aria-label={certified === undefined ? text('webapp.account.certification.infoCertifi') : undefined}
      {...(currentAccount ? { to: '/account/certification' } : toLogin)}
    >
      {certified ? <BadgeCheck className="icon" /> : <Badge className="icon" />}
      {certified !== undefined &&
        text(certified ? 'webapp.account.certification.certificatd' : 'webapp.account.uncertified')}
    </Link>
  )
}
