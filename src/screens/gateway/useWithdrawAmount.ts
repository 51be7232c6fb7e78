import { anAmount, atLeast, enteredAmount, firstRefusal, withinBalance } from '@domain/money/amountRules'
import { toChainAmount } from '@domain/money/decimal'
import { openMessage } from '@ui/messages/openMessage'
import { useState } from 'react'
import type { Available } from './useAvailable'

interface Limits {
  /** Whether the text has the form of an amount. */
  readonly isAmount: (text: string) => boolean
  /** In whole units; null: there is none. */
  readonly least: string | null
  /** What to say of a text that is no amount, of more than the balance, and before `least`. */
  readonly refusals: { readonly noAmount: string; readonly tooMuch: string; readonly tooLittle: string }
}

/** For the field of an amount that leaves the account. More than the balance is cleared when the field loses the focus. */
export function useWithdrawAmount({ asset, balance }: Available, { isAmount, least, refusals }: Limits) {
  const [value, setValue] = useState('')
  const [error, setError] = useState<string>()
  const isNumber = anAmount(refusals.noAmount)
  const isCovered = withinBalance(refusals.tooMuch)
  const isEnough = atLeast(least, refusals.tooLittle)
  const enter = (text: string) => ({
    amount: isAmount(text) ? enteredAmount(text, asset.precision) : undefined,
    balance,
  })
  return {
    field: {
      value,
      error,
      onValue(text: string) {
        setError(undefined)
        setValue(text)
      },
      onBlur() {
        const entered = enter(value || '0')
        const excess = isCovered(entered)
        if (excess) {
          setValue('')
          openMessage(excess)
        }
        setError(firstRefusal([isNumber, isEnough], entered) ?? excess)
      },
    },
    /** Returns the amount in smallest units, or why it cannot be sent. */
    read(): bigint | string {
      const refusal = firstRefusal([isNumber, isCovered, isEnough], enter(value))
      return refusal ?? (toChainAmount(value, asset.precision) || refusals.noAmount)
    },
  }
}
