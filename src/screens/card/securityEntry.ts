import type { PlainKey } from '@core/i18n/keys'
import type { card } from '@core/i18n/texts/card'
import { textError } from '@ui/fields/textError'

/** What protects a card. It is kept only in the memory of its page. */
export interface SecurityEntry {
  /** Set for an activation only. */
  readonly cardNumber?: string
  /** "" until one is chosen. */
  readonly questionId: string
  readonly answer: string
  readonly pin: string
  readonly pinAgain: string
}

export const emptyEntry: SecurityEntry = { questionId: '', answer: '', pin: '', pinAgain: '' }

type Message = PlainKey<[typeof card]>

/** Length of a PIN. */
const SIX_DIGITS = /^\d{6}$/

/** Returns the errors that show under the two PIN fields. */
export function pinErrors({ pin, pinAgain }: SecurityEntry): Record<'pin' | 'pinAgain', Message | undefined> {
  return {
    pin: textError(pin, 'number') ?? (SIX_DIGITS.test(pin) ? undefined : 'webapp.account.creditVerify.tip8'),
    pinAgain: textError(pinAgain, 'number') ?? (pinAgain === pin ? undefined : 'webapp.account.creditVerify.tip7'),
  }
}

/** Returns why the entry cannot be sent: an empty field, a PIN that is not six digits, two different PINs. */
export function entryError(entry: SecurityEntry): Message | undefined {
  if (Object.values(entry).includes('')) return 'webapp.account.creditVerify.tip6'
  if (!SIX_DIGITS.test(entry.pin)) return 'webapp.account.creditVerify.tip8'
  return entry.pin === entry.pinAgain ? undefined : 'webapp.account.creditVerify.tip7'
}
