import { type AmountChecks, type AmountRule, aboveZero, withinBalance } from '@domain/money/amountRules'
import { text } from '@domain/transactions/text'

interface Payment {
  /** Whether the payer can pay the fee besides an amount in whole units. */
  readonly isFeeCovered: (amount: string) => boolean
  /** Whether the payment is about one balance. Then the field does not keep an amount above it. */
  readonly isFixed: boolean
}

/** Returns the checks of a payment from one account to another. */
export function transferRules({ isFeeCovered, isFixed }: Payment): AmountChecks {
  const isCovered = withinBalance(text('webapp.account.flash.error3'))
  const isAmount: AmountRule = ({ text: typed = '', amount }) =>
    typed === '' || amount ? undefined : text('transfer.bad_amount', { amount: typed })
  const hasFee: AmountRule = ({ amount, balance }) =>
    balance && amount?.gt(0) && !isFeeCovered(amount.toFixed()) ? text('exchange.fee_unpayable') : undefined
  return {
    limits: isFixed ? [isCovered] : [],
    rules: [isAmount, isCovered, hasFee, aboveZero(text('transfer_amount_ph'))],
  }
}
