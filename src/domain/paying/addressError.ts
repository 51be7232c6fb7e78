import { text } from '@core/i18n/text'

/** Returns why a text cannot be an address outside the chain. Pasted ones may end with a blank, which does not show. */
export function addressError(address: string): string | undefined {
  return /\s/.test(address) ? text('transfer.address_blank') : undefined
}
