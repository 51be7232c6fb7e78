import { text } from '@core/i18n/text'
import { NotificationActions } from '@ui/messages/NotificationActions'
import type { ServiceOutcome } from './judgeReply'

/** Shows why a request was answered with code "2". The calls themselves show all other refusals. */
export function notifyRefusal(outcome: ServiceOutcome<unknown>): void {
  if (outcome.kind === 'ok' && outcome.code === '2')
    NotificationActions.warning(outcome.msg || text('app.service_refused'))
}
