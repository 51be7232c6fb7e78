import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { ButtonLink } from '@ui/ButtonLink'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import type { ReactNode } from 'react'
import { useText } from './text'
import { WithdrawNotes } from './WithdrawNotes'

/** Lets certified users through, and leads all others to the certification. */
export function RealNameGate({ pair, children }: { pair: GatewayTradePair; children: ReactNode }): ReactNode {
  const text = useText()
  const { data, loading, reload } = useBtsAccountInfo()
  if (loading) return <Loading />
  if (!data) return <LoadAgain onRetry={reload} />
  if (data.realNameFlag === realNameFlags.certified) return children
  return (
    <Screen>
      <div className="form">
        <p>{text('gateway.withdrawAuthTips')}</p>
        <ButtonLink look="primary" wide to="/account/certification/verified">
          {text('gateway.withdrawAuth')}
        </ButtonLink>
        <WithdrawNotes pair={pair} />
      </div>
    </Screen>
  )
}
