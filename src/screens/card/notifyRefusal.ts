import type { ServiceOutcome } from '@domain/services/requests/judgeReply'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { text } from './text'

/** Shows a refusal with code "2". The service client shows all others. */
export function notifyRefusal(outcome: ServiceOutcome<unknown>): void {
  if (outcome.kind === 'ok' && outcome.code === '2')
    NotificationActions.warning(outcome.msg || text('app.service_refused'))
}
