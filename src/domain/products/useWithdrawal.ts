import { coinAmount } from '@domain/money/amountText'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { NotificationActions } from '@ui/messages/NotificationActions'
import Big from 'big.js'
import { text } from './text'
import { type MoneyEntry, type MoneyOptions, useMoneyEntry } from './useMoneyEntry'

interface WithdrawalOptions extends MoneyOptions {
  readonly endpoint: Endpoint<unknown>
  /** Gets a plain decimal, or the whole balance as the service sent it. `token` is added. */
  params(amount: string | number): Params
  /** Undefined while it is not known. */
  readonly balance: string | number | undefined
  /** Symbol of the coin. */
  readonly asset: string
  /** Shown with the amount when the service has accepted the withdrawal. */
  readonly success: string
  /** Shown when it has answered without doing so. The client shows every other refusal. */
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
}: WithdrawalOptions): MoneyEntry {
  const withdrawal = useServiceWrite(endpoint, { declined: failure })
  const entry = useMoneyEntry(options, {
    balance,
    missing: text('webapp.home.newComer.fundDeposit5'),
    busy: withdrawal.busy,
    async submit(amount, _, close) {
      const isWhole = balance !== undefined && new Big(balance).eq(amount)
      const outcome = await withdrawal.send({ ...params(isWhole ? balance : amount), token: 'token' })
      if (outcome.kind !== 'done') return
      close()
      NotificationActions.success({ message: success, detail: coinAmount(amount, asset) })
    },
  })
  return { ...entry, busyLabel: text('zorbFunds.submitting') }
}
