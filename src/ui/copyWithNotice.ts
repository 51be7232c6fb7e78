import { copyText } from '@core/copyText'
import { account } from '@core/i18n/texts/account'
import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { NotificationActions } from './messages/NotificationActions'

const { text } = textsOf(account, gateway)

/** Copies a text, and shows whether that was possible. */
export async function copyWithNotice(value: string): Promise<void> {
  if (await copyText(value))
    NotificationActions.success({ message: text('webapp.account.invite.copy3'), autoDismiss: 3 })
  else NotificationActions.warning(text('gateway.copy_failed'))
}
