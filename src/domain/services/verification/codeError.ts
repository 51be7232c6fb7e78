import { messageOf } from '@core/UserError'
import type { ServiceOutcome } from '../requests/judgeReply'

/** Returns why a code was not sent or not accepted. `hasNotice`: a notice already shows what the services refuse. */
export function codeError(outcome: ServiceOutcome<unknown>, general: string, hasNotice = true): string {
  if (outcome.kind === 'failed') return messageOf(outcome.error)
  const isNews = outcome.kind === 'done' || outcome.kind === 'declined' || (outcome.kind === 'refused' && !hasNotice)
  return (isNews && outcome.msg) || general
}
