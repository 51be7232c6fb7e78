import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import type { ServiceOutcome } from '@domain/services/requests/judgeReply'
import { refetchReads } from '@domain/services/requests/refetchReads'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { useEffect, useId, useMemo } from 'react'
import * as v from 'valibot'
import { CardApply } from './CardApply'
import { CardStage } from './CardStage'
import { type CardInfo, cardInfo, cardState } from './cardState'
import { rememberCard, rememberedCard } from './rememberedCard'
import { useText } from './text'

const applicationStatus: Endpoint<string> = {
  path: apiConfig.getApplyStatus,
  data: v.nullish(textual, ''),
  code1Only: true,
}
const cardRecord: Endpoint<CardInfo> = { path: apiConfig.creditCardInfo, data: cardInfo, code1Only: true }

/** The user's debit card, or what is still to do before there is one. */
export default function CreditCard({ account }: { account: string }) {
  const text = useText()
  const options = { reader: useId() }
  const application = useServiceRead(applicationStatus, { btsAccount: account }, options)
  const card = useServiceRead(cardRecord, { btsAccount: account }, options)
  const remembered = useMemo(() => rememberedCard(account), [account])
  useEffect(() => {
    if (card.data) rememberCard(account, card.data)
  }, [account, card.data])

  const failure = ({ outcome, reload }: { outcome: ServiceOutcome<unknown> | undefined; reload(): void }) => (
    <LoadAgain onRetry={reload}>
      {(outcome?.kind === 'declined' && outcome.msg) || text('webapp.account.creditVerify.loadError')}
    </LoadAgain>
  )
  if (application.loading) return <Loading />
  if (application.data === undefined) return failure(application)
  const state = cardState(application.data, card.outcome)
  if (state === 'unknown')
    return <LoadAgain onRetry={refetchReads}>{text('webapp.account.creditVerify.unknownStatus')}</LoadAgain>
  if (state === 'apply' || state === 'applying')
    return <CardApply account={account} isApplying={state === 'applying'} />
  return <CardStage {...{ account, state, remembered }} card={card.data} failure={failure(card)} />
}
