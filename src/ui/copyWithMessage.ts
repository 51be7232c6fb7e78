import { copyText } from '@core/copyText'
import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { openMessage } from './messages/openMessage'

const { text } = textsOf(gateway)

const MESSAGE_MS = 2000

/** Copies an address. Says `success` if there is one, and always says if copying failed. */
export async function copyWithMessage(address: string, success?: string): Promise<void> {
  const message = (await copyText(address)) ? success : text('gateway.copy_failed')
  if (message) openMessage(message, MESSAGE_MS)
}
