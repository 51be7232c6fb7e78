import { wayBackTo } from '@core/wayBack'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { ButtonLink } from '@ui/ButtonLink'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import { useLocation } from 'react-router'
import { useText } from './text'
import { WithdrawNotes } from './WithdrawNotes'

/** Lets certified users through, and leads all others to the certification. */
export function RealNameGate({ pair, children }: { pair: GatewayTradePair; children: ReactNode }): ReactNode {
  const text = useText()
  const { pathname } = useLocation()
  const { data, loading, outcome, reload } = useBtsAccountInfo()
  if (loading) return <Loading />
  if (!data) return <ReadAgain outcome={outcome} reload={reload} />
  if (data.realNameFlag === realNameFlags.certified) return children
  return (
    <Screen>
      <div className="form">
        <p>{text('gateway.withdrawAuthTips')}</p>
        <ButtonLink look="primary" wide to="/account/certification/verified" state={wayBackTo(pathname)}>
          {text('gateway.withdrawAuth')}
        </ButtonLink>
        <WithdrawNotes pair={pair} />
      </div>
    </Screen>
  )
}
