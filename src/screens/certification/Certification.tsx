import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { ChevronRight, CircleCheck, Clock, IdCard, type LucideIcon, Mail, Smartphone } from 'lucide-react'
import { useNavigate } from 'react-router'
import styles from './Certification.module.css'
import { useText } from './text'

/** What the user has bound and proved, and the ways to bind and prove more. */
export default function Certification() {
  const text = useText()
  const navigate = useNavigate()
  const { data, loading, reload } = useBtsAccountInfo()
  if (loading) return <Loading />
  if (!data) return <LoadAgain onRetry={reload} />

  const { userMobile, emailAddress, realNameFlag } = data
  const uncertified = text('webapp.account.uncertified')
  const realName = {
    [realNameFlags.certified]: {
      status: text('webapp.account.certification.certificatd'),
      StatusIcon: CircleCheck,
      onClick: () => openMessage(text('webapp.account.certification.tips')),
    },
    [realNameFlags.underReview]: {
      status: text('zorbPersonal.auditing'),
      StatusIcon: Clock,
      onClick: () => openMessage(text('zorbPersonal.auditing')),
    },
  }[realNameFlag] ?? { status: uncertified, onClick: () => navigate('/account/certification/verified') }
  const changePassword = () => {
    if (userMobile || emailAddress) navigate('/settings/change-password')
    else openMessage(text('webapp.certification.tips2'))
  }
  return (
    <Screen flush>
      <Proof
        Icon={Smartphone}
        label={text('webapp.account.certification.mobileCertifi')}
        status={userMobile ? text('webapp.account.certification.changePhone') : uncertified}
        StatusIcon={userMobile ? CircleCheck : undefined}
        onClick={() => navigate('/account/certification/mobileCertification')}
      />
      <Proof
        Icon={Mail}
        label={text('webapp.account.certification.emailCertifi')}
        status={emailAddress ? text('webapp.account.certification.changeEmail') : uncertified}
        StatusIcon={emailAddress ? CircleCheck : undefined}
        onClick={() => navigate('/account/certification/emailCertification')}
      />
      <Proof Icon={IdCard} label={text('webapp.account.certification.realNameCertifi')} {...realName} />
      <button type="button" className={`text-button ${styles['password']}`} onClick={changePassword}>
        <span className="words">{text('wallet_modifyPassword')}</span>
      </button>
    </Screen>
  )
}

interface ProofProps {
  Icon: LucideIcon
  label: string
  status: string
  /** None: nothing is bound or proved. */
  StatusIcon?: LucideIcon | undefined
  onClick(): void
}

function Proof({ Icon, label, status, StatusIcon, onClick }: ProofProps) {
  return (
    <button type="button" className={styles['proof']} onClick={onClick}>
      <Icon className="icon" />
      <strong>{label}</strong>
      <span className={`status ${StatusIcon ? 'good' : ''}`}>
        {StatusIcon && <StatusIcon className="icon" />}
        {status}
      </span>
      <ChevronRight className="icon" />
    </button>
  )
}
