import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { formatCommaAmount } from '@domain/money/amountText'
import { trimmedAmount } from '@domain/money/formatNumber'
import { type AppendParams, productOf } from './operations'
import { outsideAddress } from './outsideAddress'
import { text } from './text'

interface Payment {
  /** Id of the payee. */
  readonly to: string
  /** Amount in smallest units. */
  readonly amount: { readonly amount: ChainAmount; readonly asset_id: string }
}

/**
 * Returns "100 ZORB.USDT sent to marble-21", with the whole symbol, which no other asset has. Names the product or the address
 * outside the chain that gets the payment, if there is one. Reads payee and asset from the chain cache.
 */
export function paymentText(
  { to, amount: { amount, asset_id } }: Payment,
  appendParams?: AppendParams,
  memo = '',
): string {
  const asset = ChainStore.getAsset(asset_id)
  const paid = asset ? `${trimmedAmount(amount, asset)} ${asset.symbol}` : ''
  if (appendParams?.type === 'withdrawal') {
    return withdrawalText(paid, outsideAddress(memo) ?? appendParams.address, appendParams.coin)
  }
  if (appendParams?.type === 'flash') {
    const payout = `${formatCommaAmount(appendParams.payout)} ${appendParams.flashSymbol}`
    return text('transaction.swap_paid', { amount: paid, payout })
  }
  const product = productOf(appendParams)
  if (product) return text('transaction.deposit_sent', { amount: paid, product })
  return text('transaction.payment_sent', { amount: paid, name: ChainStore.getAccountName(to) ?? to })
}

/** Returns what has happened after a withdrawal. `coin`: the coin that arrives, if it is another one than that of the amount. */
export function withdrawalText(amount: string, address: string, coin?: string): string {
  return coin
    ? text('transaction.exchange_sent', { amount, address, coin })
    : text('transaction.withdrawal_sent', { amount, address })
}
