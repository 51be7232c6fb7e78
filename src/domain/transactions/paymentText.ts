import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { fromChainAmount } from '@domain/money/decimal'
import { format_number } from '@domain/money/formatNumber'
import { text } from './text'

interface Payment {
  /** Id. */
  readonly to: string
  /** In smallest units. */
  readonly amount: { readonly amount: ChainAmount; readonly asset_id: string }
}

/**
 * Returns "100 ZORB.USDT sent to marble-21", with the whole symbol, which no other asset has. Reads payee and asset from the
 * chain cache.
 */
export function paymentText({ to, amount: { amount, asset_id } }: Payment): string {
  const asset = ChainStore.getAsset(asset_id)
  const payee = ChainStore.getObject(to, false, false, true)
  const units = asset ? format_number(fromChainAmount(amount, asset.precision), asset.precision, false) : ''
  return text('transaction.payment_sent', {
    amount: asset ? `${units} ${asset.symbol}` : '',
    name: String(payee?.['name'] ?? to),
  })
}
