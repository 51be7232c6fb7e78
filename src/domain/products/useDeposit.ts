import { gatewayAccount } from '@core/config'
import { UserError } from '@core/UserError'
import { useStore } from '@core/useStore'
import { useBalance } from '@domain/live/useBalance'
import { useAccount, useAsset, useChain } from '@domain/live/useChainObject'
import { withinBalance } from '@domain/money/amountRules'
import { fromChainAmount, toChainAmount } from '@domain/money/decimal'
import { findAsset } from '@domain/transactions/findOnChain'
import { type AppendParams, tapped } from '@domain/transactions/operations'
import { spendable } from '@domain/transactions/plannedFee'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import { useIsSending } from '@domain/transactions/useIsSending'
import { AccountStore } from '@domain/user/AccountStore'
import Big from 'big.js'
import { text } from './text'
import { type AmountForm, type MoneyOptions, useAmountForm } from './useAmountForm'

export interface DepositOptions extends MoneyOptions {
  /** Id or symbol of the asset to pay. While none is chosen it is undefined, and `closed` says so. */
  readonly asset: string | undefined
  /** Memo of the payment, which begins with a `PaymentMemoCode`. A function gets the amount as a plain decimal. */
  readonly memo: string | ((amount: string) => string)
  /** Names the product for the confirm dialog. A function gets the amount as a plain decimal. */
  readonly appendParams: AppendParams | ((amount: string) => AppendParams)
  /** Decimals of the amount that "All" fills in. Default: those of the asset. */
  readonly decimals?: number
  /** Called when the user has confirmed the payment. The confirm dialog shows what it throws, and nothing is paid. */
  beforeSending?(amount: string): Promise<void>
}

/** Pays from the current account into a product. The dialog closes when the confirm dialog opens. */
export function useDeposit({
  asset,
  memo,
  appendParams,
  decimals,
  beforeSending,
  ...options
}: DepositOptions): AmountForm & { readonly balance: string | undefined } {
  const balance = useBalance(asset)
  const payer = useAccount(useStore(AccountStore, state => state.currentAccount))
  const coin = useAsset(asset)
  const memoOf = (amount: string) => (typeof memo === 'string' ? memo : memo(amount))
  const missing = text('webapp.home.newComer.fundDeposit3')
  const all = useChain(() => {
    if (!coin || !payer || balance === undefined) return undefined
    const held = toChainAmount(balance, coin.precision) ?? 0n
    const units = spendable('transfer', held, coin.id, { payer: payer.id, memo: memoOf(balance) })
    if (units === undefined) return undefined
    const rest = new Big(fromChainAmount(units, coin.precision))
    return rest.round(decimals ?? coin.precision, Big.roundDown).toFixed()
  })
  const form = useAmountForm(options, {
    asset,
    balance,
    all,
    precision: coin?.precision,
    missing,
    remarks: [withinBalance(text('webapp.home.newComer.fundDeposit1'))],
    busy: useIsSending(),
    async submit(amount, opening, close) {
      const tap = tapped(opening)
      const { currentAccount = '' } = AccountStore.getState()
      const { id, precision } = await findAsset(asset ?? '')
      const units = toChainAmount(amount, precision)
      if (!units) throw new UserError(missing)
      await sendTransfer({
        from_account: currentAccount,
        to_account: gatewayAccount.id,
        amount: units,
        asset: id,
        memo: memoOf(amount),
        appendParams: typeof appendParams === 'function' ? appendParams(amount) : appendParams,
        beforeSending: async () => beforeSending?.(amount),
        ...tap,
        onConfirming: close,
      })
    },
  })
  return { ...form, balance }
}
