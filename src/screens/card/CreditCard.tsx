import { restartReads } from '@core/freshReads'
import { Outdated } from '@domain/products/Outdated'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { useEffect, useId, useMemo } from 'react'
import { CardApply } from './CardApply'
import { CardStage } from './CardStage'
import { cardRecord, cardState } from './cardState'
import { rememberCard, rememberedCard } from './rememberedCard'
import { useText } from './text'
import { useApplicationStatus } from './useApplicationStatus'

/** The user's debit card, or what is still to do before there is one. */
export default function CreditCard({ account }: { account: string }) {
  const text = useText()
  const application = useApplicationStatus(account)
  const isMissing = application.outcome !== undefined && application.data === undefined
  // Starts again once the application is known: its own failure would show for a moment, or need another tap.
  const reader = `${useId()}${isMissing}`
  const card = useServiceRead(cardRecord, { btsAccount: account }, { reader, enabled: !isMissing })
  const remembered = useMemo(() => rememberedCard(account), [account])
  useEffect(() => {
    if (card.data) rememberCard(account, card.data)
  }, [account, card.data])

  const reasonOf = ({ outcome }: ServiceRead<unknown>) =>
    (outcome?.kind === 'declined' && outcome.msg) || text('webapp.account.creditVerify.loadError')
  const failure = (read: ServiceRead<unknown>) =>
    read.outcome?.kind === 'session' ? (
      <ReadAgain {...read} />
    ) : (
      <LoadAgain onRetry={read.reload}>{reasonOf(read)}</LoadAgain>
    )
  if (application.loading) {
    const hasCard = remembered.lastDigits !== undefined
    return hasCard ? <CardStage {...{ account, remembered }} state="loading" card={undefined} /> : <Loading />
  }
  if (application.data === undefined) return failure(application)
  const state = cardState(application.data, card)
  if (state === 'unknown')
    return <LoadAgain onRetry={restartReads}>{text('webapp.account.creditVerify.unknownStatus')}</LoadAgain>
  if (state === 'apply' || state === 'applying')
    return <CardApply account={account} isApplying={state === 'applying'} />
  return (
    <CardStage {...{ account, state, remembered }} card={card.data}>
      {state === 'failed' && failure(card)}
      <Outdated {...card} />
    </CardStage>
  )
}
