import { inWholeUnits } from '../../chain/lookups.ts'
import type { DeskRow } from '../../desk/payment.ts'

/** A payment for another asset, which goes into the payer's flash wallet. */
export const swap: DeskRow = ({ payer, amount, memo }, { chain, services }) => {
  const { flashWallet, swapPeriods } = services.office
  const { symbol: payAsset, whole } = inWholeUnits(chain.objects, amount)
  const { symbol, received, rate } = swapPeriods.swap(payAsset, whole, memo)
  flashWallet.move(payer, symbol, received, { type: '03', payAmount: whole.toNumber(), payAsset, rate })
  return true
}
