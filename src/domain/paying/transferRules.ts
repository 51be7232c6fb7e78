import { type AmountChecks, type AmountRule, aboveZero, withinBalance } from '@domain/money/amountRules'
import { text } from '@domain/transactions/text'

interface Payment {
  /** The part of the fee that is paid from the same balance, in whole units. Undefined while it is not known. */
  readonly fee: string | undefined
  /** Whether the payment is about one balance. Then the field does not keep an amount above it. */
  readonly isFixed: boolean
}

/** Returns the checks of a payment from one account to another. */
export function transferRules({ fee = '0', isFixed }: Payment): AmountChecks {
  const isCovered = withinBalance(text('webapp.account.flash.error3'))
  const isAmount: AmountRule = ({ text: typed = '', amount }) =>
    typed === '' || amount ? undefined : text('transfer.bad_amount', { amount: typed })
  const isFeeCovered: AmountRule = ({ amount, balance }) =>
    balance && amount?.gt(0) && amount.plus(fee).gt(balance) ? text('exchange.fee_unpayable') : undefined
  return {
    limits: isFixed ? [isCovered] : [],
    rules: [isAmount, isCovered, isFeeCovered, aboveZero(text('transfer_amount_ph'))],
  }
}
