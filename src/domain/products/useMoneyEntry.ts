import { UserError } from '@core/UserError'
import type { AmountRule } from '@domain/money/amountRules'
import { readAmount } from '@domain/money/readAmount'
import { AccountStore } from '@domain/user/AccountStore'
import { notifyError } from '@ui/messages/notifyError'
import { useTask } from '@ui/useTask'
import Big from 'big.js'
import { useEffect, useRef, useState } from 'react'
import { amountRefusal } from './amountRefusal'
import { text } from './text'

export interface MoneyOptions {
  /** Whether the dialog is open. A payment or request closes only the opening that sent it. */
  readonly open: boolean
  onClose(): void
  /** Why the service accepts nothing now. */
  readonly closed?: string | undefined
  /** Checked in order, after "above 0". */
  readonly rules?: readonly AmountRule[]
  /** Returns the error of a typed text. Not called for an untouched field, nor for an amount that `fillAll` has set. */
  validate?(text: string): string | undefined
}

/** State of one form. Call the hooks that return it in the parent of the `Dialog`: a closed dialog unmounts its content. */
export interface MoneyEntry {
  readonly amount: string
  setAmount(text: string): void
  fillAll(): void
  /** For the line under the field: the result of `validate`, else why the last `send` was refused. */
  readonly error: string | undefined
  send(): void
  readonly busy: boolean
  /** Takes the place of the button's label while `busy`. */
  readonly busyLabel?: string
}

interface Sending {
  /** In whole units; undefined while it is not known. */
  readonly balance: string | number | undefined
  /** The error text where there is no amount above 0. */
  readonly missing: string
  /** `amount`: a plain decimal; after `fillAll` the balance as it was given. */
  submit(amount: string | number, close: () => void): Promise<void>
}

interface Entered {
  readonly text: string
  readonly isTyped?: true
  /** The balance that `fillAll` has found. */
  readonly all?: string | number
}

/** What paying in and taking out have in common: the amount, its checks, and sending it once. */
export function useMoneyEntry(
  { open, onClose, closed, rules = [], validate }: MoneyOptions,
  { balance, missing, submit }: Sending,
): MoneyEntry {
  const [{ text: amount, isTyped, all }, setEntered] = useState<Entered>({ text: '' })
  const malformed = isTyped && validate?.(amount)
  const currentOpening = useOpening(open)

  const sending = useTask(async () => {
    if (malformed) return
    const refusal = amountRefusal(amount, { balance, closed, missing, rules })
    if (refusal !== undefined) throw new UserError(refusal)
    if (!AccountStore.getState().currentAccount) throw new UserError(text('app.login_needed'))
    const opening = currentOpening()
    const isOpen = () => opening !== undefined && opening === currentOpening()
    try {
      await submit(all ?? new Big(readAmount(amount) ?? 0).toFixed(), () => isOpen() && onClose())
    } catch (error) {
      if (isOpen()) throw error
      notifyError(error)
    }
  })
  const enter = (entered: Entered) => {
    sending.clear()
    setEntered(entered)
  }

  // An error is about one opening; the amount stays.
  const [wasOpen, setWasOpen] = useState(open)
  if (open !== wasOpen) {
    setWasOpen(open)
    sending.clear()
  }

  return {
    amount,
    setAmount: typed => enter({ text: typed, isTyped: true }),
    fillAll: () => {
      if (balance !== undefined) enter({ text: new Big(balance).toFixed(), all: balance })
    },
    error: malformed || sending.error,
    send: sending.run,
    busy: sending.busy,
  }
}

/** Returns a function that returns an object for the current opening, or undefined while the dialog is closed. */
function useOpening(open: boolean): () => object | undefined {
  const opening = useRef<object>(undefined)
  useEffect(() => {
    if (!open) return
    opening.current = {}
    return () => {
      opening.current = undefined
    }
  }, [open])
  return () => opening.current
}
