import { coinAmount } from '@domain/money/amountText'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { AccountStore } from '@domain/user/AccountStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import Big from 'big.js'
import { text } from './text'
import { type AmountForm, type MoneyOptions, useAmountForm } from './useAmountForm'

export interface WithdrawalOptions extends MoneyOptions {
  readonly endpoint: Endpoint<unknown>
  /** Returns the parameters, without `token`. The amount is a plain decimal, or the whole balance as received. */
  params(amount: string | number): Params
  /** Balance in whole units. Undefined while it is not known. */
  readonly balance: string | number | undefined
  /** Symbol of the coin. */
  readonly asset: string
  /** Message with the amount when the service has accepted the withdrawal. */
  readonly success: string
  /** Message when the service has declined it. The client shows every other refusal. */
  readonly failure: string
}

/** Pays from a product to the current account on the chain. The dialog closes when the service has accepted it. */
export function useWithdrawal({
  endpoint,
  params,
  balance,
  asset,
  success,
  failure,
  ...options
}: WithdrawalOptions): AmountForm {
  const withdrawal = useServiceWrite(endpoint, { declined: failure, isOpen: options.open })
  const form = useAmountForm(options, {
    asset,
    balance,
    all: balance === undefined ? undefined : new Big(balance).toFixed(),
    missing: text('webapp.home.newComer.fundDeposit5'),
    busy: withdrawal.busy,
    async submit(amount, _, close) {
      const isWhole = balance !== undefined && new Big(balance).eq(amount)
      const sum = coinAmount(amount, asset)
      const outcome = await withdrawal.send(
        { ...params(isWhole ? balance : amount), token: 'token' },
        { moves: `${sum} → ${AccountStore.getState().currentAccount}` },
      )
      if (outcome.kind !== 'done') return
      close()
      NotificationActions.success({ message: success, detail: sum })
    },
  })
  return { ...form, busyLabel: text('zorbFunds.submitting') }
}
