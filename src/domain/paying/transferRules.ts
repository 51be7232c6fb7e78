import { type AmountChecks, type AmountRule, aboveZero, withinBalance } from '@domain/money/amountRules'
import { text } from '@domain/transactions/text'

interface Payment {
  /** The smallest amount, with its symbol. Undefined while the asset is not known. */
  readonly smallest: string | undefined
  /** Whether the payer can pay the fee besides an amount in whole units. */
  readonly isFeeCovered: (amount: string) => boolean
  /** Whether the payment is about one balance. Then the field does not keep an amount above it. */
  readonly isFixed: boolean
}

/** Returns the checks of a payment from one account to another. */
export function transferRules({ smallest, isFeeCovered, isFixed }: Payment): AmountChecks {
  const isCovered = withinBalance(text('webapp.account.flash.error3'))
  const isAmount: AmountRule = ({ text: typed = '', amount }) =>
    typed === '' || amount ? undefined : text('transfer.bad_amount', { amount: typed })
  const hasFee: AmountRule = ({ amount, balance }) =>
    balance && amount?.gt(0) && !isFeeCovered(amount.toFixed()) ? text('exchange.fee_unpayable') : undefined
  const isEnough: AmountRule = ({ text: typed, amount, isTyping }) =>
    typed && amount?.eq(0) && !isTyping && smallest
      ? text('webapp.account.flash.tips2', { minimum: smallest })
      : undefined
  return {
    limits: isFixed ? [isCovered] : [],
    rules: [isAmount, isCovered, hasFee, isEnough, aboveZero(text('transfer_amount_ph'))],
  }
}
