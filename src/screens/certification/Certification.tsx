import { wayBackTo } from '@core/wayBack'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { ChevronRight, CircleCheck, Clock, IdCard, LockKeyhole, type LucideIcon, Mail, Smartphone } from 'lucide-react'
import { useNavigate } from 'react-router'
import styles from './Certification.module.css'
import { useText } from './text'

/** What the user has bound and proved, and the links to bind and prove more. */
export default function Certification() {
  const text = useText()
  const navigate = useNavigate()
  const { data, loading, outcome, reload } = useBtsAccountInfo()
  if (loading) return <Loading />
  if (!data) return <ReadAgain outcome={outcome} reload={reload} />

  const { userMobile, emailAddress, realNameFlag } = data
  const unproved = { status: text('webapp.account.uncertified') }
  const proved = { status: text('webapp.account.certification.certificatd'), StatusIcon: CircleCheck }
  const realName = {
    [realNameFlags.certified]: {
      ...proved,
      onClick: () => openMessage(text('webapp.account.certification.tips')),
    },
    [realNameFlags.underReview]: {
      status: text('zorbPersonal.auditing'),
      StatusIcon: Clock,
      onClick: () => openMessage(text('zorbPersonal.auditing')),
    },
  }[realNameFlag] ?? { ...unproved, onClick: () => navigate('/account/certification/verified') }
  const changePassword = () => {
    if (userMobile || emailAddress)
      navigate('/settings/change-password', { state: wayBackTo('/account/certification') })
    else openMessage(text('webapp.certification.tips2'))
  }
  return (
    <Screen flush>
      <Row
        Icon={Smartphone}
        label={text('webapp.account.certification.mobileCertifi')}
        {...(userMobile ? { ...proved, change: text('webapp.account.certification.changePhone') } : unproved)}
        onClick={() => navigate('/account/certification/mobileCertification')}
      />
      <Row
        Icon={Mail}
        label={text('webapp.account.certification.emailCertifi')}
        {...(emailAddress ? { ...proved, change: text('webapp.account.certification.changeEmail') } : unproved)}
        onClick={() => navigate('/account/certification/emailCertification')}
      />
      <Row Icon={IdCard} label={text('webapp.account.certification.realNameCertifi')} {...realName} />
      <Row Icon={LockKeyhole} label={text('wallet_modifyPassword')} onClick={changePassword} />
    </Screen>
  )
}

interface RowProps {
  Icon: LucideIcon
  label: string
  status?: string
  /** Missing if nothing is bound or proved. */
  StatusIcon?: LucideIcon | undefined
  /** The word for replacing what is bound. */
  change?: string
  onClick(): void
}

function Row({ Icon, label, status, StatusIcon, change, onClick }: RowProps) {
  return (
    <button type="button" className={styles['row']} onClick={onClick}>
      <Icon className="icon" />
      <span className={styles['what']}>
        <strong className="words">{label}</strong>
        {status && (
          <span className={`status ${StatusIcon ? 'good' : ''}`}>
            {StatusIcon && <StatusIcon className="icon" />}
            {status}
          </span>
        )}
      </span>
      {change && <span className={styles['change']}>{change}</span>}
      <ChevronRight className="icon" />
    </button>
  )
}
