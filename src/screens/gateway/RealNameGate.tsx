import { wayBackTo } from '@core/wayBack'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { contactsOf } from '@domain/services/verification/contactsOf'
import { NoContact } from '@domain/services/verification/NoContact'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { ButtonLink } from '@ui/ButtonLink'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import { Link, useLocation } from 'react-router'
import { isCoreCoin } from './coinRows'
import { useText } from './text'
import { WithdrawNotes } from './WithdrawNotes'

interface RealNameGateProps {
  pair: GatewayTradePair
  /** `notice`: what the user has to do before a first withdrawal. */
  children(notice: ReactNode): ReactNode
}

/** Lets certified users through, and leads all others to the certification. */
export function RealNameGate({ pair, children }: RealNameGateProps): ReactNode {
  const text = useText()
  const { pathname } = useLocation()
  const { data, loading, outcome, reload } = useBtsAccountInfo()
  if (loading) return <Loading />
  if (!data) return <ReadAgain outcome={outcome} reload={reload} />
  const needsContact = !isCoreCoin(pair.coinType.toUpperCase()) && contactsOf(data).length === 0
  const notice = needsContact && <NoContact page="/account/certification" />
  if (data.realNameFlag === realNameFlags.certified) return children(notice)
  return (
    <Screen>
      <div className="form">
        <p>{text('gateway.withdrawAuthTips')}</p>
        <ButtonLink look="primary" wide to="/account/certification/verified" state={wayBackTo(pathname)}>
          {text('gateway.withdrawAuth')}
        </ButtonLink>
        <Link className="text-button" to={`/transfer?asset=${pair.coinType.toUpperCase()}`} state={wayBackTo(pathname)}>
          {text('gateway.send_inside')}
        </Link>
        {notice}
        <WithdrawNotes pair={pair} />
      </div>
    </Screen>
  )
}
