import { type AmountChecks, amountError } from '@domain/money/amountRules'
import { parseAmount } from '@domain/money/parseAmount'
import { useState } from 'react'

/** An amount that the user types. `AmountField` shows it. */
export interface AmountEntry {
  /** The text as typed. */
  readonly text: string
  setText(text: string): void
  /** Whether the field groups thousands. Not where the form takes no commas: there it shows what was typed. */
  readonly isGrouped: boolean
  /** What would be sent: a plain decimal. Undefined if the text is no amount. */
  readonly amount: string | undefined
  /** Error for the line under the field. */
  readonly error: string | undefined
  /** Remark for the same line, where there is no error. */
  readonly remark: string | undefined
  /** Called when the user leaves the field, or when its limits have changed. An amount beyond them is removed. */
  leave(changed?: AmountChecks['limits']): void
  /** Called when the user sends the form. Returns the amount, or undefined if it is refused; the field then shows why. */
  check(): string | undefined
  /** Called when the form opens again, or something else in it has changed: the amount is checked as while typing. */
  reopen(): void
}

interface State {
  /** Undefined until the user has typed. */
  readonly text?: string | undefined
  /** An accepted amount is not checked against what its payment leaves of the balance. */
  readonly stage: 'typing' | 'left' | 'refused' | 'accepted'
  /** Why the amount has been removed. */
  readonly lost?: string
}

/**
 * Keeps a typed amount and checks it. An error shows as soon as something is typed, that of an untouched field when the form
 * is sent.
 */
export function useAmount(checks: AmountChecks, initial?: string): AmountEntry {
  const [{ text, stage, lost }, setState] = useState<State>({ text: initial, stage: 'typing' })
  const { precision, balance, remarks: rules } = checks
  const amount = parseAmount(text ?? '', precision)
  const currentError = () => {
    if (stage === 'accepted' || (text === undefined && stage !== 'refused')) return undefined
    // "12." may become "12.5".
    const typed = stage === 'typing' ? text?.replace(/\.$/, '') : text
    return amountError(typed, checks, { isSending: stage === 'refused', isTyping: stage === 'typing' })
  }
  const error = lost ?? currentError()
  return {
    text: text ?? '',
    setText: typed => setState({ text: typed, stage: 'typing' }),
    isGrouped: !checks.spelling,
    amount,
    error,
    remark:
      error !== undefined || stage === 'accepted'
        ? undefined
        : amountError(text, { precision, balance, rules }, { isSending: false }),
    leave(changed) {
      if (stage === 'accepted' && !changed) return
      const excess = amountError(text, { precision, balance, limits: changed ?? checks.limits }, { isSending: false })
      if (excess !== undefined) setState({ text: '', stage: 'left', lost: excess })
      else if (stage === 'typing') setState({ text, stage: 'left' })
    },
    check() {
      const isAccepted = amountError(text, checks) === undefined
      setState(state => ({ ...state, stage: isAccepted ? 'accepted' : 'refused' }))
      return isAccepted ? amount : undefined
    },
    reopen: () => setState(state => ({ ...state, stage: 'typing' })),
  }
}
