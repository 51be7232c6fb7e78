import { flash } from '@core/i18n/texts/flash'
import { textsOf } from '@core/i18n/textsOf'
import { type AmountRule, aboveZero, atLeast, withinBalance } from '@domain/money/amountRules'
import { plainNumber } from '@domain/money/plainNumber'

const { text } = textsOf(flash)

/** Returns the checks of an amount that goes from a product wallet to an address outside the chain. null: the minimum is not known. */
export function outsideRules(minimum: string | number | null): readonly AmountRule[] {
  const noNumber = text('webapp.account.flash.error4')
  const tooLittle = (minimum: string) => text('webapp.account.flash.error1', { minimum })
  return [
    aboveZero(minimum === null ? noNumber : tooLittle(plainNumber(minimum))),
    atLeast(minimum, tooLittle),
    withinBalance(text('webapp.account.flash.error3')),
    ({ text: typed = '', amount }) => (amount && !/\.(\d{6,})?$/.test(typed.trim()) ? undefined : noNumber),
  ]
}
