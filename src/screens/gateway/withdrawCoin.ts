import type { ChainAsset } from '@chainlib/chain/objects'
import { apiConfig, gatewayAccount } from '@core/config'
import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import { amountError } from '@domain/money/amountRules'
import { coinCode } from '@domain/money/assetName'
import { fromChainAmount } from '@domain/money/decimal'
import type { GatewayFee } from '@domain/money/gatewayFee'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { tradePairsQuery } from '@domain/services/ZorbDexMethod'
import { findAccount } from '@domain/transactions/findOnChain'
import type { PaymentEnd, Tap } from '@domain/transactions/operations'
import { requireFee } from '@domain/transactions/plannedFee'
import { requireTerms, withdrawalTerms } from '@domain/transactions/requireTerms'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import * as v from 'valibot'
import { askGateway } from './askGateway'
import { text } from './text'
import { coinRules } from './withdrawalRules'

export interface Withdrawal {
  /** Name of the account that pays. */
  readonly account: string
  readonly asset: ChainAsset
  /** Target address outside the chain, which the gateway has accepted for this coin. */
  readonly address: string
  /** Amount in smallest units. */
  readonly amount: bigint
}

interface CoinWithdrawal extends Withdrawal {
  /** The gateway's fee, as the form has shown it. */
  readonly shownFee: GatewayFee
}

/** Whether the account has been paid out at the address before. */
const isKnownAddress: Endpoint<boolean> = { path: '/api/wallet/valAddressUse', data: v.boolean() }
const mayWithdraw: Endpoint<boolean> = { path: apiConfig.isWithdraw, data: v.boolean() }

/**
 * Pays a coin to the maker's gateway, which pays it out at the address that the memo names. `askMemo` takes that memo to the
 * code step, and resolves to the one that the services return for the code; to undefined if the user goes back. After
 * `signal` has aborted, the user is not asked to confirm a payment any more.
 */
export async function withdrawCoin(
  withdrawal: CoinWithdrawal,
  askMemo: (text: string) => Promise<string | undefined>,
  tap: Tap,
): Promise<PaymentEnd> {
  const { account, asset, address, amount, shownFee } = withdrawal
  const coin = coinCode(asset.symbol)
  const target = `${coin}|${address}`
  const { id: payer } = await findAccount(account)
  // Before the user requests a code. The form may have been open for long.
  await requireFee('transfer', { payer, memo: target, spent: [{ asset_id: asset.id, amount }] })
  const question = { btsAccount: account, outAddress: address }
  const [isKnown] = await Promise.all([askGateway(isKnownAddress, question, tap), requirePayout(withdrawal)])
  if (isKnown === undefined) return { outcome: 'cancelled' }
  const memo = isKnown ? target : await askMemo(target)
  if (memo === undefined) return { outcome: 'cancelled' }
  // The gateway could not assign a payment without a memo.
  if (memo === '') throw new UserError(text('app.service_unreadable'))

  const permission = { btsAccount: account, symbol: asset.symbol, transType: '01' }
  const isAllowed = await askGateway(mayWithdraw, permission, tap)
  if (isAllowed === undefined || tap.signal?.aborted) return { outcome: 'cancelled' }
  if (!isAllowed) throw new UserError(text('webapp.wallet.withdrawOff'))
  const { arrives } = withdrawalTerms(fromChainAmount(amount, asset.precision), shownFee, coin)
  return sendTransfer({
    from_account: account,
    to_account: gatewayAccount.id,
    amount,
    asset: asset.id,
    memo,
    appendParams: {
      type: 'withdrawal',
      address,
      arrives: shownFee.gateFee === null ? undefined : { payout: arrives.toFixed(), symbol: coin },
    },
    beforeSending: async () => {
      if (!(await askGateway(mayWithdraw, permission))) throw new UserError(text('webapp.wallet.withdrawOff'))
      // One after the other: the first question can take a login, after which the terms may be others.
      await requirePayout(withdrawal)
    },
    ...tap,
  })
}

/** Throws if the gateway pays out no such amount of the coin now, or takes a higher fee than the form has shown. */
async function requirePayout({ asset: { symbol, precision }, amount, shownFee }: CoinWithdrawal): Promise<void> {
  const pairs = await queryClient.fetchQuery(tradePairsQuery)
  const pair = pairs.find(({ coinType }) => coinType === symbol.toLowerCase())
  if (!pair || pair.openWithdraw === 0) throw new UserError(text('gateway.withdraw_closed'))
  const paid = fromChainAmount(amount, precision)
  const error = amountError(paid, coinRules(pair.withdrawMinAmount))
  if (error !== undefined) throw new UserError(error)
  const coin = coinCode(symbol)
  requireTerms(withdrawalTerms(paid, shownFee, coin), withdrawalTerms(paid, pair, coin))
}
