import { isAsset } from '@chainlib/chain/cache/kinds'
import type { ChainAccount } from '@chainlib/chain/objects'
import { useStore } from '@core/useStore'
import { isMyAccount } from '@domain/accounts/myAccounts'
import { type Holdings, useHoldings } from '@domain/accounts/useHoldings'
import { useAsset, useChain, useChainObjects } from '@domain/live/useChainObject'
import { getAssetName } from '@domain/money/assetName'
import { fromChainAmount, toChainAmount } from '@domain/money/decimal'
import { type PlannedOperation, plannedFee, spendable } from '@domain/transactions/plannedFee'
import { sendTransfer, type TransferRequest } from '@domain/transactions/sendTransfer'
import { useFee } from '@domain/transactions/useFee'
import { usePaymentTask } from '@domain/transactions/usePaymentTask'
import { AccountStore } from '@domain/user/AccountStore'
import { WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { useState } from 'react'
import { listTransferAssets } from './listTransferAssets'
import { memoIn } from './memoIn'
import { transferRules } from './transferRules'
import { type AmountEntry, useAmount } from './useAmount'
import { useFillAll } from './useFillAll'
import { type NamedAccount, useNamedAccount } from './useNamedAccount'

export interface TransferForm {
  from: NamedAccount
  /** Whether the user has to log in first. */
  needsLogin: boolean
  /** Whether the user has no keys of the payer. */
  notYours: boolean
  to: NamedAccount
  amount: AmountEntry
  /** Id of the asset to send. While it is not known, or if there is none, its symbol or id from the link. */
  asset: string | undefined
  /** Whether the chain has no such asset. */
  isNoAsset: boolean
  assets: readonly string[]
  setAsset(id: string): void
  /** Whether the payer has nothing to send. */
  hasNoCoins: boolean
  /** Id of the payer's balance object of `asset`. */
  balance: string | undefined
  /** Fills in the whole balance, less a fee in the same asset. */
  fillBalance(): void
  /** An estimate in `feeAsset`. The user's choice of it changes only the estimate. */
  fee: string
  feeAsset: string
  feeAssets: readonly string[]
  setFeeAsset(id: string): void
  memo: string
  setMemo(text: string): void
  /** Whether payer, payee and amount are known and accepted. */
  isReady: boolean
  /** Sends the payment. Waits for a payee that the chain is still looking up. */
  send(): void
  busy: boolean
  error: string | undefined
  /** Text about the last payment, until the form changes or the next one begins. */
  sent: string | undefined
}

interface Options {
  prefill?: { from?: string; to?: string; amount?: string; asset?: string; memo?: string }
  /** Id or symbol of the asset to send. Without it the user can choose. */
  asset?: string | undefined
}

export function useTransferForm({ prefill = {}, asset: fixed }: Options = {}): TransferForm {
  const { currentAccount } = useStore(AccountStore, state => state)
  const from = useNamedAccount(prefill.from || (prefill.to === currentAccount ? '' : currentAccount))
  const to = useNamedAccount(prefill.to)
  const [memoText, setMemo] = useState(prefill.memo ?? '')
  const memo = memoIn(memoText)
  const [sent, setSent] = useState<string>()
  const sending = usePaymentTask(async (tap, payment: Omit<TransferRequest, 'to_account' | 'watch'>) => {
    setSent(undefined)
    const payee = await to.find()
    const { result } = await sendTransfer({ ...payment, to_account: payee.id, ...tap })
    setSent(result)
  })

  useStore(WalletUnlockStore, state => state) // The open keys decide who can pay.
  const isYours = useChain(() => from.account && (from.account.name === currentAccount || isMyAccount(from.account.id)))
  const payer = isYours ? from.account : undefined
  const holdings = useHoldings(payer)
  const held = useChainObjects(holdings?.balances.map(({ asset }) => asset) ?? [])
  const { assets, feeAssets } = listTransferAssets(
    holdings,
    held.filter(asset => !!asset && isAsset(asset)),
  )

  const [choice, setChoice] = useState(prefill.asset || undefined)
  // Set as a choice, so that it stays when the payer or the balances change.
  if (!choice && assets[0]) setChoice(assets[0])
  const wanted = fixed ?? choice
  const asset = useAsset(wanted)

  const [feeChoice, setFeeChoice] = useState<string>()
  /** Returns the payment of an amount in smallest units, for the estimate of its fee. */
  const paymentOf = (amount = 0n): PlannedOperation => ({
    payer: payer?.id,
    memo,
    spent: asset ? [{ asset_id: asset.id, amount }] : [],
  })
  const balance = asset && payer ? balanceOf(asset.id, payer, holdings) : undefined
  const toUnits = (amount: string | undefined) => (asset ? toChainAmount(amount ?? '', asset.precision) : undefined)
  const amount = useAmount(
    {
      precision: asset?.precision,
      balance: asset && balance !== undefined ? fromChainAmount(balance, asset.precision) : undefined,
      ...transferRules({
        smallest: asset ? `${fromChainAmount(1n, asset.precision)} ${getAssetName(asset)}` : undefined,
        isFeeCovered: amount => plannedFee('transfer', paymentOf(toUnits(amount)))?.isCovered !== false,
        isFixed: fixed !== undefined,
      }),
    },
    prefill.amount,
  )
  const all = useChain(() => {
    if (!asset || balance === undefined) return undefined
    const units = spendable('transfer', balance, asset.id, { payer: payer?.id, memo })
    return units === undefined ? undefined : fromChainAmount(units, asset.precision)
  })
  const fillBalance = useFillAll(amount, all, asset?.id)

  const units = toUnits(amount.amount)
  const { fee, feeAsset } = useFee('transfer', paymentOf(units), feeChoice)
  const payment =
    payer && asset && units && !amount.error
      ? { from_account: payer.id, amount: units, asset: asset.id, memo }
      : undefined

  /** Wraps a change of the form, after which the result of the last payment no longer shows. */
  const asEdit =
    <Args extends unknown[], Result>(change: (...args: Args) => Result) =>
    (...args: Args) => {
      sending.clear()
      setSent(undefined)
      amount.reopen()
      return change(...args)
    }
  return {
    from: { ...from, setText: asEdit(from.setText) },
    needsLogin: !currentAccount && !isYours,
    notYours: !!currentAccount && isYours === false,
    to: { ...to, setText: asEdit(to.setText) },
    amount: { ...amount, setText: asEdit(amount.setText), check: asEdit(amount.check) },
    asset: asset?.id ?? wanted,
    isNoAsset: asset === null,
    assets: fixed ? [fixed] : assets,
    setAsset: asEdit(setChoice),
    hasNoCoins: !wanted && !!payer && holdings?.balances.length === Object.keys(payer.balances).length,
    balance: asset ? payer?.balances[asset.id] : undefined,
    fillBalance: asEdit(fillBalance),
    fee,
    feeAsset,
    feeAssets,
    setFeeAsset: asEdit(setFeeChoice),
    memo,
    setMemo: asEdit(setMemo),
    isReady: !!payment && !!to.account,
    send: () => payment && amount.check() !== undefined && sending.run(payment),
    busy: sending.busy,
    error: sending.error,
    sent,
  }
}

/** Returns the balance in smallest units. Undefined until it is known. */
function balanceOf(asset: string, { balances }: ChainAccount, holdings: Holdings | undefined): bigint | undefined {
  return balances[asset] ? holdings?.balances.find(balance => balance.asset === asset)?.amount : 0n
}
