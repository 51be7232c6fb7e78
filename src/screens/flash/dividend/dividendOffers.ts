import { productAssets } from '@core/config'
import type { DepositOffer } from '@domain/products/DepositDialog'
import { text } from '../text'
import type { FlashBalance } from '../useFlashBalances'

const { ZDV, ZTK1, ZTK2 } = productAssets

/**
 * Returns what can be paid into the dividend wallet: ZDV and the locked assets that it accepts and the payer holds. `chosen`
 * stays when nothing is left of it, so that no other is paid in its place.
 */
export function dividendOffers(
  wallet: FlashBalance,
  held: readonly string[],
  chosen: string | undefined,
): readonly [DepositOffer, ...DepositOffer[]] {
  const locked = [
    { id: ZTK1.id, symbol: wallet.lockAccountSymbol, balance: wallet.lockAccountBalance ?? undefined },
    { id: ZTK2.id, symbol: wallet.lock2AccountSymbol, balance: undefined },
  ]
  return [
    { asset: ZDV.symbol, symbol: ZDV.symbol, label: text('zorbFunds.coinAcount'), balance: wallet.balance },
    ...locked.flatMap(({ id, symbol, balance }) =>
      symbol && (symbol === chosen || held.includes(id)) ? [{ asset: symbol, symbol, balance }] : [],
    ),
  ]
}
