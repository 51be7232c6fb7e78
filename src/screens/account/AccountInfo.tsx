import { maskEmail } from '@domain/services/maskEmail'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { maskMobile } from '@domain/services/verification/maskMobile'
import { Button } from '@ui/Button'
import { Screen } from '@ui/Screen'
import { XNFullButton } from '@ui/XNFullButton'
import { useState } from 'react'
import { useNavigate } from 'react-router'
import styles from './AccountInfo.module.css'
import { LoginOut } from './LoginOut'
import { useText } from './text'

/** What the services know of the user, the way to the wallets, and the log-out. */
export default function AccountInfo({ account }: { account: string }) {
  const text = useText()
  const navigate = useNavigate()
  const { data, loading, outcome, reload } = useBtsAccountInfo()
  const [isLeaving, setLeaving] = useState(false)
  const isCertified = data?.realNameFlag === realNameFlags.certified
  const rows = [
    ['webapp.account.accountName', account],
    ['webapp.account.phone', data && (maskMobile(data.userMobile) || text('webapp.account.certification.noMobile'))],
    [
      'webapp.account.certification.email',
      data && (maskEmail(data.emailAddress) || text('webapp.account.certification.noEmail')),
    ],
    [
      'webapp.account.certification.realNameCertifi',
      data && text(isCertified ? 'webapp.account.certification.certificatd' : 'webapp.account.uncertified'),
    ],
  ] as const
  return (
    <Screen>
      {data || loading ? (
        <dl className={styles['known']} aria-busy={loading}>
          {rows.map(([label, value]) => (
            <div key={label} className="row">
              <dt>{text(label)}</dt>
              <dd>{value ?? <span className={`skeleton ${styles['coming']}`} />}</dd>
            </div>
          ))}
        </dl>
      ) : (
        <ReadAgain outcome={outcome} reload={reload} />
      )}
      <ul className={`menu-list ${styles['wallets']}`}>
        <XNFullButton
          label={text('webapp.account.walletsAndBackup')}
          onClick={() => navigate('/settings/wallet-manage')}
        />
      </ul>
      <div className={styles['leave']}>
        <Button wide onClick={() => setLeaving(true)}>
          {text('webapp.account.loginOut')}
        </Button>
      </div>
      <LoginOut open={isLeaving} onClose={() => setLeaving(false)} />
    </Screen>
  )
}
