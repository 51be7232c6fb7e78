import { UserError } from '@core/UserError'
import type { AmountChecks } from '@domain/money/amountRules'
import { type AmountEntry, useAmount } from '@domain/paying/useAmount'
import { useFillAll } from '@domain/paying/useFillAll'
import { AccountStore } from '@domain/user/AccountStore'
import { notifyError } from '@ui/messages/notifyError'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useState } from 'react'
import { productRules } from './productRules'
import { text } from './text'

export interface MoneyOptions {
  /** Whether the dialog is open. A payment or request closes only the opening that sent it. */
  readonly open: boolean
  onClose(): void
  /** Why the service accepts nothing now. */
  readonly closed?: string | undefined
  readonly spelling?: AmountChecks['spelling']
  /** Rules that are checked in order, after "above 0". */
  readonly rules?: AmountChecks['rules']
}

/** State of one form. Call the hooks that return it in the parent of the `Dialog`: a closed dialog unmounts its content. */
export interface AmountForm {
  readonly amount: AmountEntry
  fillAll(): void
  /** Why the last `send` has failed. */
  readonly error: string | undefined
  send(): void
  readonly busy: boolean
  /** Replaces the button's label while `busy`. */
  readonly busyLabel?: string
}

interface Sending {
  /** Id or symbol of the asset that is paid. */
  readonly asset: string | undefined
  /** Balance in whole units. Undefined while it is not known. */
  readonly balance: string | number | undefined
  /** What "All" fills in. Undefined while it is not known. */
  readonly all: string | undefined
  readonly precision?: number | undefined
  /** Error text for an amount that is missing or 0. */
  readonly missing: string
  readonly remarks?: AmountChecks['remarks']
  /** Whether a payment or request that a former opening or another page has begun is under way. */
  readonly busy: boolean
  /** `amount` is a plain decimal. `opening` aborts when the dialog closes. */
  submit(amount: string, opening: AbortSignal, close: () => void): Promise<void>
}

/** The shared part of `useDeposit` and `useWithdrawal`: the amount, its checks, and sending it once. */
export function useAmountForm(
  { open, onClose, closed, spelling, rules }: MoneyOptions,
  { asset, balance, all, precision, missing, remarks, busy, submit }: Sending,
): AmountForm {
  const amount = useAmount({ precision, balance, spelling, rules: productRules({ closed, missing, rules }), remarks })
  const openingSignal = useUnmountSignal(open)
  const sending = useTask(async () => {
    const paid = amount.check()
    if (paid === undefined) return
    if (!AccountStore.getState().currentAccount) throw new UserError(text('app.login_needed'))
    const opening = openingSignal()
    try {
      await submit(paid, opening, () => !opening.aborted && onClose())
    } catch (error) {
      if (!opening.aborted) throw error
      notifyError(error)
    }
  })

  // An error is about one opening; the amount stays.
  const [wasOpen, setWasOpen] = useState(open)
  if (open !== wasOpen) {
    setWasOpen(open)
    sending.clear()
    amount.reopen()
  }

  const setText = (typed: string) => {
    sending.clear()
    amount.setText(typed)
  }
  const fillAll = useFillAll({ text: amount.text, setText }, all, asset)
  return {
    amount: { ...amount, setText },
    fillAll,
    error: sending.error,
    send: sending.run,
    busy: busy || sending.busy,
  }
}
